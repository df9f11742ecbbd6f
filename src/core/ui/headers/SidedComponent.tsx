import type { ComponentType, ReactNode } from 'react';
import type { StyleProp, TouchableOpacityProps, ViewStyle } from 'react-native';
import { hitSlop } from '../buttons/hitSlop';
import { MyTouchableOpacity } from '../buttons/touchables';

export interface SidedComponentProps {
  style?: StyleProp<ViewStyle>;
  TouchableComponent?: ComponentType<TouchableOpacityProps>;
  disable?: boolean;
  customComponent?: ReactNode;
  onPress?: () => void;
  onLayout?: TouchableOpacityProps['onLayout'];
  'aria-label'?: string;
  'aria-hidden'?: boolean;
}

/** With the hit slop this gives the 44-point minimum touch target. */
const SMALLEST = 28;

/** One touchable side of a header. */
export function SidedComponent(props: SidedComponentProps) {
  const { style, TouchableComponent = MyTouchableOpacity, disable, customComponent, onPress } = props;
  return (
    <TouchableComponent
      aria-label={props['aria-label']}
      aria-hidden={props['aria-hidden']}
      disabled={disable}
      hitSlop={hitSlop}
      onPress={onPress}
      onLayout={props.onLayout}
      style={[{ minWidth: SMALLEST, minHeight: SMALLEST, justifyContent: 'center' }, style]}
    >
      {customComponent}
    </TouchableComponent>
  );
}
