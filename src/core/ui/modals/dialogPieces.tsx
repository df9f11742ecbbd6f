import { StyleSheet, View } from 'react-native';
import type { TextStyle, ViewProps, ViewStyle } from 'react-native';
import { useKeyboardHeight } from '@/core/utils/hooks/useKeyboardHeight';
import { globalStyles, getFontStyleFromWeight } from '../globalStyles';
import { MyContainer } from '../layout/containers';
import { styled } from '../layout/styled';
import { FontSizes, normalize, RadiusSizes, Spacing } from '../sizes';
import { MyText, type MyTextProps } from '../text/MyText';
import { MyTextMedium } from '../text/textVariants';
import type { Theme } from '../theme/theme';
import { getColorWithStyle, getFontWeight } from './alertLooks';

export const Heading = styled<MyTextProps, TextStyle>(MyTextMedium, {
  fontSize: FontSizes.md,
  lineHeight: FontSizes.xl,
  marginBottom: Spacing.xs,
});

export const SubHeading = styled<MyTextProps, TextStyle>(MyText, {
  fontSize: FontSizes.sm,
  lineHeight: FontSizes.lg,
  marginBottom: Spacing.xs,
});

/** A dialog is no wider than this, however wide the screen. */
export const DIALOG_WIDTH = normalize(400);

const InputContainer = styled<ViewProps, ViewStyle>(MyContainer, {
  alignSelf: 'center',
  justifyContent: 'center',
  width: '100%',
  maxWidth: DIALOG_WIDTH + 2 * Spacing.md,
});

/** Ends where the keyboard begins, so that a card in its middle is seen whole, with its buttons. */
export const ModalInputContainer = (props: ViewProps) => (
  <InputContainer {...props} style={[{ marginBottom: useKeyboardHeight() }, props.style]} />
);

const card = ({ color }: Theme): ViewStyle => ({
  backgroundColor: color.background.primary,
  borderRadius: RadiusSizes.md,
  paddingHorizontal: Spacing.md,
  paddingTop: Spacing.xsl,
  paddingBottom: Spacing.md,
});

/** A card that fills its container. */
export const DialogContentView = styled<ViewProps, ViewStyle>(View, theme => ({
  ...card(theme),
  marginHorizontal: Spacing.md,
  position: 'absolute',
  left: 0,
  right: 0,
}));

/** A card as wide as its content. */
export const DialogBgContentView = styled<ViewProps, ViewStyle>(View, theme => ({
  ...card(theme),
  alignSelf: 'center',
}));

export const DialogAbsoluteView = styled<ViewProps, ViewStyle>(View, globalStyles.absoluteFill);

export const ButtonContainer = styled<ViewProps, ViewStyle>(View, {
  flexDirection: 'row',
  justifyContent: 'flex-end',
  marginTop: Spacing.md,
});

/** The label of a dialog's text button; `type` is one of `MyAlertType`. */
export const TextActionItem = styled<MyTextProps, TextStyle, { type?: string }>(MyText, (theme, { type }) => ({
  ...getFontStyleFromWeight(getFontWeight(type)),
  paddingHorizontal: Spacing.smd,
  paddingVertical: Spacing.xsm,
  fontSize: FontSizes.sm,
  color: getColorWithStyle(type, theme),
}));

export const stylesInputModal = StyleSheet.create({ error: { marginLeft: 0 } });
