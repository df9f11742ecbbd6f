/*
 * Binds the shared pair of bottom buttons to the picker, giving the right button the primary
 * colours of the business named in the calendar context.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import { TwoButtonAtBottomType } from '@/core/ui/buttons/buttonTypes';
import { MyTwoButtonAtBottom } from '@/core/ui/buttons/MyTwoButtonAtBottom';
import { useCustomTheme } from '@/core/ui/theme/useCustomTheme';
import { useCalendar } from '../hooks/useCalendar';

interface CalendarFooterProps {
  leftText: string;
  rightText: string;
  onLeftClick: () => void;
  onRightClick: () => void;
  disableLeft?: boolean;
  disableRight?: boolean;
  style?: StyleProp<ViewStyle>;
}

/**
 * The button pair reports both presses through one callback, whose `isLeft` flag selects the
 * handler here. The disabled flags are passed on as they come, so deciding when a press is allowed
 * stays with the caller.
 */
export function CalendarFooter(props: CalendarFooterProps) {
  const { color } = useCustomTheme(useCalendar().businessId);
  return (
    <MyTwoButtonAtBottom
      type={TwoButtonAtBottomType.LEFT}
      btnLeft={props.leftText}
      btnRight={props.rightText}
      disabledLeftButton={props.disableLeft}
      disabledRightButton={props.disableRight}
      rightButtonBackgroundColor={color.primary}
      rightButtonTitleColor={color.primaryContrast}
      onPress={isLeft => (isLeft ? props.onLeftClick() : props.onRightClick())}
      style={props.style}
    />
  );
}
