import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { MyTextMedium } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useWindowInfo } from '@/core/utils/hooks/useWindowInfo';
import type { OnBoardingPageData } from '../constants/onBoardingPages';
import { onBoardingPictures } from './onBoardingPictures';

const ExtraPicture = onBoardingPictures.img_extra_image_on_boarding_3;

/** One of the app's features: its name, a line about it and a picture. */
export function OnBoardingPage({ item }: { item: OnBoardingPageData }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { width, height } = useWindowInfo();
  const Picture = onBoardingPictures[item.image];
  const contrast = { color: color.primaryContrast };
  return (
    <View style={[styles.page, { width }]}>
      <MyTextMedium enableScaleFont numberOfLines={2} style={[styles.title, contrast]}>
        {t(item.title)}
      </MyTextMedium>
      <MyText enableScaleFont numberOfLines={2} style={[styles.description, contrast]}>
        {t(item.desc)}
      </MyText>
      <View style={{ marginTop: 0.1 * height }}>
        <Picture width={width - 2 * Spacing.xsl} />
        {item.extraImage && (
          <>
            <View style={styles.extra}>
              <ExtraPicture width={normalize(70)} />
            </View>
            <View style={styles.callout}>
              <MyText autolink={false} style={styles.calloutText}>
                {t('title_onboarding_page_3_text_extra')}
              </MyText>
            </View>
          </>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { alignItems: 'center', paddingHorizontal: Spacing.xsl },
  title: { fontSize: FontSizes.xl, textAlign: 'center' },
  description: { fontSize: FontSizes.md, textAlign: 'center', marginTop: Spacing.xs },
  extra: { position: 'absolute', top: normalize(30), end: -normalize(20), width: normalize(70), height: normalize(70) },
  callout: {
    position: 'absolute',
    top: normalize(92),
    end: -normalize(5),
    maxWidth: normalize(115),
    padding: Spacing.xs,
    borderRadius: normalize(8),
    backgroundColor: '#E9C300',
  },
  calloutText: { fontSize: FontSizes.xs, textAlign: 'center' },
});
