import type { ReactNode } from 'react';
import { Modal, StatusBar, StyleSheet, View } from 'react-native';
import type { ModalProps, StyleProp, ViewStyle } from 'react-native';
import { useDisableBackHandler } from '@/core/utils/hooks/useDisableBackHandler';
import { ModalBoundary } from '../errors/ModalBoundary';
import { ModalFocus } from '../focus/ScreenFocus';
import { tapOnGround } from './tapOnGround';
import { ModalToast } from './ToastHost';
import { useCloseUntyped } from './typedText';

interface ModalFrameProps extends Pick<ModalProps, 'statusBarTranslucent'> {
  visible?: boolean;
  /** Back button or Escape. */
  onClose: () => void;
  /** How screen readers announce it. */
  label?: string;
  children: ReactNode;
}

function ModalWindow({ visible = true, label, statusBarTranslucent = true, children, ...props }: ModalFrameProps) {
  const onClose = useCloseUntyped(props.onClose);
  // Android's modal handles the back button itself; in a browser it would reach the screen below.
  useDisableBackHandler(visible, onClose);
  return (
    <Modal
      aria-label={label}
      animationType="fade"
      transparent
      statusBarTranslucent={statusBarTranslucent}
      navigationBarTranslucent={statusBarTranslucent}
      visible={visible}
      onRequestClose={() => {
        // Ignore close requests during the fade-out.
        if (visible) onClose();
      }}
    >
      {children}
      {visible && <ModalToast />}
      <ModalFocus isOpen={visible} />
    </Modal>
  );
}

/** A fading modal window with an error boundary. */
export const ModalFrame = (props: ModalFrameProps) => (
  <ModalBoundary where="modal" visible={props.visible ?? true} onClose={props.onClose}>
    <ModalWindow {...props} />
  </ModalBoundary>
);

/** Catches taps outside a dialog. Hidden from screen readers and keyboards, which close it with back or Escape. */
export const Backdrop = ({ onPress, style }: { onPress: () => void; style?: StyleProp<ViewStyle> }) => (
  <View aria-hidden {...tapOnGround(useCloseUntyped(onPress))} style={[StyleSheet.absoluteFill, style]} />
);

/** Tints the status bar to match the dimmed backdrop. */
export const MyStatusBarModal = ({ isDarker = false }: { isDarker?: boolean }) => (
  <StatusBar animated={false} backgroundColor={isDarker ? 'rgba(0,0,0,0.6)' : 'rgba(0,0,0,0.3)'} />
);
