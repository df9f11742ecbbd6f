import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { globalStyles } from '@/core/ui/globalStyles';
import { ModalFrame } from '@/core/ui/modals/ModalFrame';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { ButtonSize, FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextMedium } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { globalVariable } from '@/core/utils/globalVariable';
import { HeartBeatButton } from '../components/HeartBeatButton';

interface MapGuidelineProps {
  visible?: boolean;
}

declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    [ModalName.MAP_GUIDELINE_CREATE_POST_MODAL]: MapGuidelineProps;
  }
}

const close = () => closeModal(ModalName.MAP_GUIDELINE_CREATE_POST_MODAL);

const Pointer = () => (
  <View style={styles.pointer}>
    <Svg width={normalize(52)} height={normalize(40)} viewBox="0 0 52 40">
      <Path
        d="M4 36C8 20 22 8 44 9M34 2l11 7-9 9"
        fill="none"
        stroke="white"
        strokeWidth={2.5}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </Svg>
  </View>
);

/** Puts a light on the map's create button, which lies exactly below, and says what it is for. */
export function MapGuidelineCreatePostModal({ visible }: MapGuidelineProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <ModalFrame visible={visible} onClose={close} label={t('title_guideline_map_create_post')}>
      <View style={[styles.ground, { paddingTop: globalVariable.insets.top }]}>
        <View style={styles.row}>
          <Pointer />
          <View style={[styles.light, { backgroundColor: color.background.primary }]}>
            <HeartBeatButton />
          </View>
        </View>
        <View style={styles.texts}>
          <MyTextBold style={[styles.text, { fontSize: FontSizes.xls }]}>
            {t('title_guideline_map_create_post')}
          </MyTextBold>
          <MyTextMedium style={[styles.text, { fontSize: FontSizes.xl }]}>
            {t('title_guideline_map_create_post_desc')}
          </MyTextMedium>
          <MyPrimaryButton
            title={t('btn_guideline_map_create_post')}
            heightType={ButtonSize.sm}
            borderRadius={normalize(20)}
            styleButton={styles.button}
            onPress={close}
          />
        </View>
      </View>
    </ModalFrame>
  );
}

const styles = StyleSheet.create({
  ground: { flex: 1, alignItems: 'flex-end', backgroundColor: 'rgba(0,0,0,0.8)' },
  row: { flexDirection: 'row' },
  pointer: { marginTop: normalize(24), marginEnd: normalize(8) },
  light: {
    ...globalStyles.center,
    width: normalize(56),
    height: normalize(56),
    marginEnd: normalize(6),
    borderRadius: normalize(28),
  },
  texts: { alignItems: 'flex-end', gap: Spacing.sm, paddingTop: Spacing.xs, paddingHorizontal: normalize(16) },
  text: { color: 'white', textAlign: 'right' },
  button: { paddingHorizontal: Spacing.xl },
});
