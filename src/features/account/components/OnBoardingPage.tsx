import { StyleSheet, View } from 'react-native';
import type { TextStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { styled } from '@/core/ui/layout/styled';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyText, type MyTextProps } from '@/core/ui/text/MyText';
import { MyTextMedium } from '@/core/ui/text/textVariants';
import { useWindowInfo } from '@/core/utils/hooks/useWindowInfo';
import type { OnBoardingPageData } from '../constants/onBoardingPages';
import { onBoardingPictures } from './onBoardingPictures';

const ExtraPicture = onBoardingPictures.img_extra_image_on_boarding_3;

const PageTitle = styled<MyTextProps, TextStyle>(MyTextMedium, ({ color }) => ({
  color: color.primaryContrast,
  fontSize: FontSizes.xl,
  textAlign: 'center',
}));

const PageDesc = styled<MyTextProps, TextStyle>(MyText, ({ color }) => ({
  color: color.primaryContrast,
  fontSize: FontSizes.md,
  textAlign: 'center',
  marginTop: Spacing.xs,
}));

/** About this much of the window is taken by the header, the texts, the picture and the buttons. */
const FILLED = normalize(540);

/** One of the app's features: its name, a line about it and a picture. */
export function OnBoardingPage({ item }: { item: OnBoardingPageData }) {
  const { t } = useTranslation();
  const { width, height } = useWindowInfo();
  const ImageContent = onBoardingPictures[item.image];
  const room = Math.max(0, height - FILLED);
  return (
    <View style={[styles.page, { width, paddingTop: 0.2 * room }]}>
      <PageTitle enableScaleFont numberOfLines={2}>
        {t(item.title)}
      </PageTitle>
      <PageDesc enableScaleFont numberOfLines={2}>
        {t(item.desc)}
      </PageDesc>
      <View style={{ marginTop: Spacing.xl + 0.25 * room }}>
        <ImageContent width={width - 2 * Spacing.xsl} />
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
