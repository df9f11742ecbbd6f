import type { ReactNode } from 'react';
import { Modal, Pressable, StatusBar, StyleSheet } from 'react-native';
import type { ModalProps, StyleProp, ViewStyle } from 'react-native';

interface ModalFrameProps extends Pick<ModalProps, 'statusBarTranslucent'> {
  visible?: boolean;
  /** Back button, Escape, or a touch that the system cancelled. */
  onClose: () => void;
  /** How screen readers announce it. */
  label?: string;
  children: ReactNode;
}

/** A window of its own above everything, which fades in and out. */
export const ModalFrame = ({ visible, onClose, label, statusBarTranslucent = true, children }: ModalFrameProps) => (
  <Modal
    aria-label={label}
    animationType="fade"
    transparent
    statusBarTranslucent={statusBarTranslucent}
    navigationBarTranslucent={statusBarTranslucent}
    visible={visible}
    onRequestClose={onClose}
  >
    {children}
  </Modal>
);

/** Catches the taps beside a dialog. Screen readers and keys close it by the back button, so they don't meet this. */
export const Backdrop = ({ onPress, style }: { onPress: () => void; style?: StyleProp<ViewStyle> }) => (
  <Pressable
    aria-hidden
    importantForAccessibility="no"
    focusable={false}
    tabIndex={-1}
    onPress={onPress}
    style={[StyleSheet.absoluteFill, style]}
  />
);

/** Tints the status bar like the dimmed ground below it. */
export const MyStatusBarModal = ({ isDarker = false }: { isDarker?: boolean }) => (
  <StatusBar animated={false} backgroundColor={isDarker ? 'rgba(0,0,0,0.6)' : 'rgba(0,0,0,0.3)'} />
);
