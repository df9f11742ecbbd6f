import type { ComponentType, ReactNode } from 'react';
import type { StyleProp, TouchableOpacityProps, ViewStyle } from 'react-native';
import { hitSlop } from '../buttons/hitSlop';
import { MyTouchableOpacity } from '../buttons/touchables';
import { normalize } from '../sizes';

export interface SidedComponentProps {
  style?: StyleProp<ViewStyle>;
  TouchableComponent?: ComponentType<TouchableOpacityProps>;
  disable?: boolean;
  customComponent?: ReactNode;
  onPress?: () => void;
  'aria-label'?: string;
}

/** One touchable side of a header. */
export function SidedComponent(props: SidedComponentProps) {
  const { style, TouchableComponent = MyTouchableOpacity, disable, customComponent, onPress } = props;
  return (
    <TouchableComponent
      aria-label={props['aria-label']}
      disabled={disable}
      hitSlop={hitSlop}
      onPress={onPress}
      style={[{ minWidth: normalize(28), minHeight: normalize(28), justifyContent: 'center' }, style]}
    >
      {customComponent}
    </TouchableComponent>
  );
}
