/*
 * Draws a panel at the bottom edge of the screen inside a ModalFrame, with a full-size Backdrop
 * behind it. The caller owns the visibility: the back button, a tap on the backdrop and a tap on a
 * footer button all lead to onClose, and nothing here hides the sheet by itself. The content comes
 * first, followed by either componentFooter or a row of buttons.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { globalVariable } from '@/core/utils/globalVariable';
import { Platform } from '@/core/utils/platformInfo';
import { globalStyles } from '../globalStyles';
import { KeyboardAvoidingView } from '../layout/keyboardViews';
import { Spacing } from '../sizes';
import { useTheme } from '../theme/ThemeProvider';
import type { AlertButton } from './alertOptions';
import { Backdrop, ModalFrame, MyStatusBarModal } from './ModalFrame';
import { TextButtonRow } from './TextButtonRow';

interface BaseModalProps {
  visible?: boolean;
  componentContent?: ReactNode;
  /** In place of the buttons. */
  componentFooter?: ReactNode;
  /**
   * Used only when componentFooter is null or undefined; an empty list draws no row.
   */
  buttons?: AlertButton[];
  onClose: () => void;
  style?: StyleProp<ViewStyle>;
  needTransparent?: boolean;
  /** Overrides the style of the dimmed backdrop. */
  modalStyle?: StyleProp<ViewStyle>;
  /** How screen readers announce the sheet. */
  label?: string;
}

/** The frame of all bottom sheets. */
export function BaseModalComponent(props: BaseModalProps) {
  const { visible, buttons = [], onClose, needTransparent = false } = props;
  const { color } = useTheme();
  // needTransparent also leaves out the status bar tint. modalStyle replaces this colour entirely,
  // but not the tint.
  const dimmed = needTransparent ? 'transparent' : 'rgba(0,0,0,0.3)';
  return (
    <ModalFrame
      visible={visible}
      onClose={onClose}
      label={props.label}
      statusBarTranslucent={Platform.isAndroid34OrAbove}
    >
      <KeyboardAvoidingView behavior="padding" style={[globalStyles.fill, { justifyContent: 'flex-end' }]}>
        {!needTransparent && <MyStatusBarModal />}
        <Backdrop onPress={onClose} style={props.modalStyle ?? { backgroundColor: dimmed }} />
        <View
          style={[
            {
              width: '100%',
              // On a short screen, the scrollable content shrinks.
              maxHeight: '94%',
              backgroundColor: color.background.primary,
              borderTopStartRadius: Spacing.md,
              borderTopEndRadius: Spacing.md,
              paddingBottom: globalVariable.insets.bottom,
            },
            props.style,
          ]}
        >
          {props.componentContent}
          {props.componentFooter ??
            (buttons.length > 0 && (
              <TextButtonRow
                buttons={buttons}
                onPress={button => {
                  // onClose comes first, so a modal that the button's handler opens is requested
                  // after this sheet's close, not before it.
                  onClose();
                  button.onPress?.();
                }}
              />
            ))}
        </View>
      </KeyboardAvoidingView>
    </ModalFrame>
  );
}
