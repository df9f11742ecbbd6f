import { StyleSheet, View } from 'react-native';
import type { TextStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { styled } from '@/core/ui/layout/styled';
import { FontSizes, MOBILE_WIDTH, normalize, Spacing } from '@/core/ui/sizes';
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

/** About this much of the window's height is taken by the header, the texts and the buttons. */
const AROUND_PICTURE = normalize(290);
const CALLOUT_WIDTH = normalize(115);

/** The drawing moves aside and leaves the end of the box to the extra picture and its callout, however long that gets. */
function PictureWithCallout({ item, width }: { item: OnBoardingPageData; width: number }) {
  const { t } = useTranslation();
  const ImageContent = onBoardingPictures[item.image];
  const drawingWidth = 0.85 * width;
  // A scene's last tenth is empty.
  const marginEnd = CALLOUT_WIDTH - 0.1 * drawingWidth;
  return (
    <View style={[styles.withCallout, { width, height: 0.75 * width }]}>
      <View style={{ marginEnd }}>
        <ImageContent width={drawingWidth} />
      </View>
      <View style={styles.extra}>
        <ExtraPicture width={normalize(70)} />
      </View>
      <View style={styles.callout}>
        <MyText autolink={false} style={styles.calloutText}>
          {t('title_onboarding_page_3_text_extra')}
        </MyText>
      </View>
    </View>
  );
}

/** One of the app's features: its name, a line about it and a picture. */
export function OnBoardingPage({ item }: { item: OnBoardingPageData }) {
  const { t } = useTranslation();
  const { width, height } = useWindowInfo();
  const ImageContent = onBoardingPictures[item.image];
  // A tablet on its side is wide but low. The callout needs at least a phone's width.
  const pictureWidth = Math.min(width, Math.max(MOBILE_WIDTH, (height - AROUND_PICTURE) / 0.75)) - 2 * Spacing.xsl;
  const room = Math.max(0, height - AROUND_PICTURE - 0.75 * pictureWidth);
  return (
    <View style={[styles.page, { width, paddingTop: 0.2 * room }]}>
      <PageTitle enableScaleFont numberOfLines={2}>
        {t(item.title)}
      </PageTitle>
      <PageDesc enableScaleFont numberOfLines={2}>
        {t(item.desc)}
      </PageDesc>
      <View style={{ marginTop: Spacing.xl + 0.25 * room }}>
        {item.extraImage ? (
          <PictureWithCallout item={item} width={pictureWidth} />
        ) : (
          <ImageContent width={pictureWidth} />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { alignItems: 'center', paddingHorizontal: Spacing.xsl },
  withCallout: { alignItems: 'flex-end', justifyContent: 'center' },
  extra: { position: 'absolute', top: normalize(30), end: -normalize(20), width: normalize(70), height: normalize(70) },
  callout: {
    position: 'absolute',
    top: normalize(92),
    end: -normalize(5),
    maxWidth: CALLOUT_WIDTH,
    padding: Spacing.xs,
    borderRadius: normalize(8),
    backgroundColor: '#E9C300',
  },
  calloutText: { fontSize: FontSizes.xs, textAlign: 'center' },
});
