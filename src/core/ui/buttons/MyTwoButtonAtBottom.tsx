/*
 * Lays out an outlined left button and a filled right button in one bar and sends the presses of
 * both to a single handler. The `type` decides how the two divide the width, and each can be
 * hidden, disabled or styled separately. The buttons draw themselves; only the shares, the
 * defaults and the left/right flag are settled here.
 */
import type { ReactNode } from 'react';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { ButtonBar } from './ButtonBar';
import { TwoButtonAtBottomType } from './buttonTypes';
import { MyPrimaryButton } from './MyPrimaryButton';
import { MySecondaryButton } from './MySecondaryButton';

/**
 * The flex share of a wide button against 1 for a narrow one: the narrow one gets 1 / 2.53, about
 * 40% of the width they share, and the wide one about 60%.
 */
const WIDE = 1.53;

interface TwoButtonAtBottomProps {
  btnLeft?: string;
  btnRight?: string;
  iconLeft?: ReactNode;
  iconRight?: ReactNode;
  /**
   * Receives true for the left button and false for the right one.
   */
  onPress?: (isLeft: boolean) => void;
  /** Applies to the right button. */
  onLongPress?: () => void;
  type?: TwoButtonAtBottomType;
  isShowLeft?: boolean;
  isShowRight?: boolean;
  disabledLeftButton?: boolean;
  disabledRightButton?: boolean;
  heightType?: number;
  leftButtonTitleColor?: string;
  rightButtonBackgroundColor?: string;
  rightButtonTitleColor?: string;
  btnLeftStyle?: StyleProp<ViewStyle>;
  btnRightStyle?: StyleProp<ViewStyle>;
  btnLeftTextStyle?: StyleProp<TextStyle>;
  btnRightTextStyle?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
  showTopLine?: boolean;
}

/** The bar of dialogs and forms: an outlined button beside a filled one. */
export function MyTwoButtonAtBottom(props: TwoButtonAtBottomProps) {
  // These defaults replace only undefined. That matters for `type`, because `LEFT` has the enum
  // value 0 and must not be taken for a missing value.
  const { type = TwoButtonAtBottomType.CENTER, isShowLeft = true, isShowRight = true } = props;
  // Without this, an empty bar would still be drawn.
  if (!isShowLeft && !isShowRight) return null;
  // For `CENTER` both shares are 1.53, which is an even split. Each share is at least 1, so a
  // button that stands alone still fills the free width.
  const leftShare = type === TwoButtonAtBottomType.LEFT ? 1 : WIDE;
  const rightShare = type === TwoButtonAtBottomType.RIGHT ? 1 : WIDE;
  return (
    <ButtonBar showTopLine={props.showTopLine} style={props.style}>
      {isShowLeft && (
        <MySecondaryButton
          title={props.btnLeft}
          icon={props.iconLeft}
          disable={props.disabledLeftButton}
          heightType={props.heightType}
          titleColor={props.leftButtonTitleColor}
          onPress={() => props.onPress?.(true)}
          style={[{ flex: leftShare, marginHorizontal: 0 }, props.btnLeftStyle]}
          styleTitle={props.btnLeftTextStyle}
        />
      )}
      {isShowRight && (
        <MyPrimaryButton
          title={props.btnRight}
          icon={props.iconRight}
          disable={props.disabledRightButton}
          heightType={props.heightType}
          color={props.rightButtonBackgroundColor}
          titleColor={props.rightButtonTitleColor}
          onPress={() => props.onPress?.(false)}
          onLongPress={props.onLongPress}
          style={[{ flex: rightShare }, props.btnRightStyle]}
          styleTitle={props.btnRightTextStyle}
        />
      )}
    </ButtonBar>
  );
}
