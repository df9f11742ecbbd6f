import type { ReactNode } from 'react';
import { Modal, StatusBar, StyleSheet, View } from 'react-native';
import type { ModalProps, StyleProp, ViewStyle } from 'react-native';
import { useDisableBackHandler } from '@/core/utils/hooks/useDisableBackHandler';
import { tapOnGround } from './tapOnGround';

interface ModalFrameProps extends Pick<ModalProps, 'statusBarTranslucent'> {
  visible?: boolean;
  /** Back button or Escape. */
  onClose: () => void;
  /** How screen readers announce it. */
  label?: string;
  children: ReactNode;
}

/** A window of its own above everything, which fades in and out. */
export function ModalFrame({ visible = true, onClose, label, statusBarTranslucent = true, children }: ModalFrameProps) {
  // Android's window takes the back button itself; a browser's would reach the screen below.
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
        // While it fades out it has been closed already.
        if (visible) onClose();
      }}
    >
      {children}
    </Modal>
  );
}

/** Catches the taps beside a dialog. Screen readers and keys close it by the back button, so they don't meet this. */
export const Backdrop = ({ onPress, style }: { onPress: () => void; style?: StyleProp<ViewStyle> }) => (
  <View aria-hidden {...tapOnGround(onPress)} style={[StyleSheet.absoluteFill, style]} />
);

/** Tints the status bar like the dimmed ground below it. */
export const MyStatusBarModal = ({ isDarker = false }: { isDarker?: boolean }) => (
  <StatusBar animated={false} backgroundColor={isDarker ? 'rgba(0,0,0,0.6)' : 'rgba(0,0,0,0.3)'} />
);
