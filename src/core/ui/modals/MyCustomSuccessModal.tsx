/*
 * Shows an animation and a short text, then closes by itself after a fixed time. Becoming visible
 * starts a timer, and when it ends goOn closes the modal through the registry and then runs the
 * caller's callback. The backdrop and the back button lead to close alone.
 */
import { useEffect, useEffectEvent } from 'react';
import { View } from 'react-native';
import { MyViewModalContainer } from '../layout/containers';
import { SuccessAnimation } from '../pictures/SuccessAnimation';
import { RadiusSizes, SCREEN_HEIGHT, Spacing } from '../sizes';
import { MyTextBold } from '../text/textVariants';
import { useTheme } from '../theme/ThemeProvider';
import { Backdrop, ModalFrame } from './ModalFrame';
import { ModalName } from './modalNames';
import { closeModal } from './modalRegistry';

export interface MyCustomSuccessModalProps {
  visible?: boolean;
  content?: string;
  /** Called when the notice closes automatically, but not if a tap closes it earlier. */
  callback?: () => void;
}

/**
 * Declaration merging adds this modal's props to the registry's ModalProps type; it has no effect
 * at run time.
 */
declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    MyCustomSuccessModal: MyCustomSuccessModalProps;
  }
}

/**
 * In milliseconds, counted from the effect that runs once visible is true.
 */
const SHOWN_TIME = 800;

const close = () => closeModal(ModalName.MY_CUSTOM_SUCCESS);

/** A success notice that closes itself. Opened by its name, with these props. */
export function MyCustomSuccessModal({ visible, content, callback }: MyCustomSuccessModalProps) {
  const { color } = useTheme();
  const goOn = useEffectEvent(() => {
    close();
    callback?.();
  });
  useEffect(() => {
    if (!visible) return undefined;
    const timer = setTimeout(goOn, SHOWN_TIME);
    // Hiding or unmounting before the 800 ms are over cancels the timer, so neither goOn nor
    // callback runs.
    return () => clearTimeout(timer);
  }, [visible]);
  return (
    <ModalFrame visible={visible} onClose={close} label={content}>
      <MyViewModalContainer>
        <Backdrop onPress={close} />
        <View
          style={{
            top: SCREEN_HEIGHT * 0.45,
            maxWidth: '80%',
            alignItems: 'center',
            padding: Spacing.md,
            borderRadius: RadiusSizes.md,
            backgroundColor: color.background.primary,
          }}
        >
          <SuccessAnimation />
          <MyTextBold role="alert" style={{ textAlign: 'center' }}>
            {content}
          </MyTextBold>
        </View>
      </MyViewModalContainer>
    </ModalFrame>
  );
}
