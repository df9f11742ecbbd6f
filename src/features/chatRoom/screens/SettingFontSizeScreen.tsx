/*
 * Lets the person try a font scale on sample messages before it reaches the rest of the app. The
 * slider's percentage and the scale derived from it live together in local state, which the
 * samples render from directly. Each change, including a reset, passes through one function that
 * updates the preview at once and postpones saving.
 */
import { useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { TextKey } from '@/core/i18n/tables';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { getFontScale, saveFontScale } from '@/core/storage/settings';
import { hitSlop } from '@/core/ui/buttons/hitSlop';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { BubbleSlider } from '@/core/ui/controls/BubbleSlider';
import { getInputFontSize, useFontScale } from '@/core/ui/fontScale';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { MyTextBoldXxsl, MyTextSecondary, MyTextXs, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { SLIDER, toFontScale, toSliderValue } from '../functions/fontSlider';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.SETTING_FONT_SIZE_SCREEN]: NoParams;
  }
}

const TIME = '08:00';
/** Milliseconds after the last change. Every scaled text in the app renders again when the scale is saved. */
const SAVE_DELAY = 600;

/**
 * Takes the scale as a prop instead of reading the saved one, which is how the preview can run
 * ahead of the save. The avatar and the time keep sizes that don't depend on it.
 */
function Sample({ text, scale, isSent = false }: { text: TextKey; scale: number; isSent?: boolean }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // The line height below is always four more than this size, so a size of 20 gives lines of 24
  // and larger text isn't cut off.
  const fontSize = getInputFontSize(scale);
  return (
    <View style={[styles.sample, isSent && styles.sent]}>
      <MyAvatar rounded size={normalize(32)} />
      <View style={[styles.said, { alignItems: isSent ? 'flex-end' : 'flex-start' }]}>
        <View style={[styles.bubble, { backgroundColor: isSent ? color.primary : color.interface[0] }]}>
          <MyText style={{ fontSize, lineHeight: fontSize + 4, color: isSent ? color.text[0] : color.text[100] }}>
            {t(text)}
          </MyText>
        </View>
        <MyText autolink={false} style={{ fontSize: FontSizes.xxs, color: color.text[125] }}>
          {TIME}
        </MyText>
      </View>
    </View>
  );
}

export function SettingFontSizeScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  // The stored setting stands in when the hook has no scale to offer. `??` falls back only on a
  // missing value.
  const fontScale = useFontScale().fontScale ?? getFontScale();
  // Frozen on the first render, since `useState` ignores later initial values. Saving changes
  // `fontScale` while the page is open, and a reset must still lead back to the scale it opened
  // with.
  const [opening] = useState({ scale: fontScale, percent: toSliderValue(fontScale) });
  // Both numbers are kept so that the slider stays where it was put. Deriving the percentage from
  // the scale on each render could move it if the conversion isn't exact in both directions.
  const [setting, setSetting] = useState(opening);
  // The timer outlives the screen, so that leaving right after a change still saves it.
  const saving = useRef<ReturnType<typeof setTimeout>>(undefined);

  // Each call cancels the waiting save and starts the delay over, so a drag ends in one save.
  // Changes at 0, 300 and 500 ms save only the last, at 1100 ms. The first call clears
  // `undefined`, which does nothing.
  const change = (next: typeof opening) => {
    setSetting(next);
    clearTimeout(saving.current);
    saving.current = setTimeout(() => saveFontScale(next.scale), SAVE_DELAY);
  };

  // The current scale goes along as the second argument, so this must use the latest `setting`.
  // The slider rounds its value beforehand, so 42.6 arrives as 43.
  const changePercent = (percent: number) => change({ percent, scale: toFontScale(percent, setting.scale) });

  // The reset passes the `opening` object itself, which restores the exact scale without
  // converting it from a percentage. Spreading `SLIDER` keeps the control's settings next to the
  // conversion functions that it is imported with.
  return (
    <TitledScreen title={t('title_font_size_setting')}>
      <ScrollView
        tabIndex={0}
        style={{ backgroundColor: color.chat.background }}
        contentContainerStyle={styles.samples}
      >
        <Sample text="title_font_size_setting_message_one" scale={setting.scale} />
        <Sample text="title_font_size_setting_message_two" scale={setting.scale} isSent />
        <Sample text="title_font_size_setting_message_three" scale={setting.scale} />
      </ScrollView>
      <View style={styles.controls}>
        <MyTouchableOpacity hitSlop={hitSlop} onPress={() => change(opening)} style={styles.reset}>
          <MyTextSecondary>{t('title_font_size_setting_reset')}</MyTextSecondary>
        </MyTouchableOpacity>
        <View style={styles.line}>
          <MyTextXs>{t('title_font_size_setting_sample')}</MyTextXs>
          <BubbleSlider
            {...SLIDER}
            keepsBubble
            keyStep={10}
            label={t('title_font_size_setting')}
            value={setting.percent}
            bubble={value => `${Math.round(value)}%`}
            onChange={value => changePercent(Math.round(value))}
          />
          <MyTextBoldXxsl>{t('title_font_size_setting_sample')}</MyTextBoldXxsl>
        </View>
        <View style={styles.line}>
          <MyTextXs>{t('title_font_size_setting_font_small')}</MyTextXs>
          <MyTextXs>{t('title_font_size_setting_font_big')}</MyTextXs>
        </View>
        <MyTextXsGray style={styles.guide}>{t('title_font_size_setting_guide_change')}</MyTextXsGray>
      </View>
    </TitledScreen>
  );
}

/**
 * Reversing the row moves the avatar of a sent sample to the other side without a second layout.
 * The width limit of 80% keeps a long sample from filling the row.
 */
const styles = StyleSheet.create({
  samples: { gap: Spacing.md, padding: Spacing.md },
  sample: { flexDirection: 'row', gap: Spacing.xs },
  sent: { flexDirection: 'row-reverse' },
  said: { maxWidth: '80%', gap: Spacing.xxs },
  bubble: { borderRadius: normalize(12), paddingHorizontal: Spacing.sm, paddingVertical: Spacing.xs },
  controls: { padding: Spacing.md },
  reset: { alignSelf: 'flex-end', marginBottom: Spacing.xl },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: Spacing.sm },
  guide: { marginTop: Spacing.md, textAlign: 'center' },
});
