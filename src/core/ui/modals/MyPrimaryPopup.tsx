/*
 * Shows a picture of a given size in a modal, with a text button over its lower part and a close
 * icon in its upper corner. The backdrop and the icon just close the popup through the modal
 * registry, while the text button runs the caller's `onPress` first. The component keeps no state
 * of its own: `visible` comes in as a prop, and closing is a request to the registry.
 */
import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyIconButton } from '../buttons/smallButtons';
import { MyTouchableOpacity } from '../buttons/touchables';
import { globalStyles } from '../globalStyles';
import { MyImage } from '../images/MyImage';
import type { ImageSource } from '../images/pictureSource';
import { MyViewModalContainer } from '../layout/containers';
import { ButtonSize, normalize, SCREEN_HEIGHT } from '../sizes';
import { MyTextMedium } from '../text/textVariants';
import { Backdrop, ModalFrame, MyStatusBarModal } from './ModalFrame';
import { ModalName } from './modalNames';
import { closeModal } from './modalRegistry';

export interface MyPrimaryPopupProps {
  visible?: boolean;
  source: ImageSource;
  /** The picture's exact size in points. */
  width: number;
  height: number;
  buttonTitle?: string;
  onPress?: () => void;
}

/**
 * Merges the popup's props into the registry's `ModalProps` interface, so their type is declared
 * beside the component that uses them.
 */
declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    PRIMARY_POPUP: MyPrimaryPopupProps;
  }
}

/**
 * Given to the frame as `onClose`, so a close request from the frame itself does nothing. The
 * popup closes through its backdrop, icon or button.
 */
const stay = () => {};

/** A picture with one action button. Opened by its name, with these props. */
export function MyPrimaryPopup({ visible, source, width, height, buttonTitle, onPress }: MyPrimaryPopupProps) {
  const { t } = useTranslation();
  // Subtracted from the margin that centres the picture. With a screen height of 800, a picture of
  // 400 and an inset of 24, the margin is 200 - 24 = 176. A picture of 780 would give 10 - 24 =
  // -14, which `Math.max` raises to 0 so that the picture isn't pulled upwards.
  const { top } = useSafeAreaInsets();
  const close = () => closeModal(ModalName.PRIMARY_POPUP);
  // The callback runs before the popup closes, so if it throws, `close` isn't reached.
  const press = () => {
    onPress?.();
    close();
  };
  return (
    <ModalFrame visible={visible} onClose={stay} label={buttonTitle} statusBarTranslucent={false}>
      <MyStatusBarModal />
      <MyViewModalContainer>
        <Backdrop onPress={close} />
        <View style={{ width, height, marginTop: Math.max((SCREEN_HEIGHT - height) / 2 - top, 0) }}>
          <MyImage source={source} resizeMode="stretch" containerStyle={globalStyles.fill} />
          <MyTouchableOpacity onPress={press} style={[styles.action, { width: width * 0.8 }]}>
            <MyTextMedium numberOfLines={1}>{buttonTitle}</MyTextMedium>
          </MyTouchableOpacity>
          <MyIconButton
            aria-label={t('btn_qr_code_popup_close')}
            icon={<X size={normalize(20)} color="white" />}
            onPress={close}
            style={styles.close}
          />
        </View>
      </MyViewModalContainer>
    </ModalFrame>
  );
}

/**
 * Both controls are positioned absolutely, so they lie over the picture without shifting it. The
 * button's width is set inline because it depends on a prop: 80% of the picture, so 240 for a
 * width of 300.
 */
const styles = StyleSheet.create({
  action: {
    ...globalStyles.center,
    position: 'absolute',
    bottom: normalize(38),
    alignSelf: 'center',
    height: ButtonSize.md,
    borderRadius: normalize(36),
    backgroundColor: 'white',
  },
  // The dark disc keeps the close icon visible on any picture.
  close: {
    position: 'absolute',
    end: normalize(28),
    top: normalize(21),
    padding: normalize(2),
    borderRadius: normalize(12),
    backgroundColor: 'rgba(0,0,0,0.4)',
  },
});
