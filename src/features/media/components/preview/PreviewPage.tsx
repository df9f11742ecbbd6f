/*
 * Shows one entry of the media preview as a notice, a picture or a video. Expiry is checked first,
 * so an expired entry gets neither an address nor a player. Otherwise the address is worked out
 * once and goes to the picture page or to the video player.
 */
import ClockAlert from 'lucide-react-native/icons/clock-alert';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { PictureSize } from '@/core/platform/cachedPicture/types';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyContainerCenter } from '@/core/ui/layout/containers';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useByClock } from '@/core/utils/hooks/useClock';
import { isExpired, isVideoEntry, sourceOf, type PreviewEntry } from '../../functions/previewEntry';
import { FeedVideoItem, FREE_HEIGHT } from '../FeedVideoItem';
import { PicturePage } from '../PicturePage';

interface PreviewPageProps {
  entry: PreviewEntry;
  assetType?: string | null;
  /** The height of the panel that lies over the page's foot. */
  panelHeight: number;
  /**
   * Only the picture page gets this, so a video never reports a size here.
   */
  onLoad: (size: PictureSize) => void;
  onShowFullVideo: (isFullscreen: boolean) => void;
}

function Expired() {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <MyContainerCenter>
      <View style={styles.expired}>
        <ClockAlert size={normalize(56)} color={color.interface[60]} strokeWidth={1.25} />
        <MyTextSm>{t('title_expire_image')}</MyTextSm>
      </View>
    </MyContainerCenter>
  );
}

/**
 * The video's bottom padding is twice the panel's height minus FREE_HEIGHT, kept between 0 and
 * FREE_HEIGHT - 2. If FREE_HEIGHT were 100, a panel of 40 would give 0, one of 70 would give 40,
 * and one of 120 would stop at 98.
 */
export function PreviewPage({ entry, assetType, panelHeight, onLoad, onShowFullVideo }: PreviewPageProps) {
  // This hook has to stay above the early returns, since React needs the same hooks in each
  // render.
  const hasExpired = useByClock(() => isExpired(entry));
  if (hasExpired) return <Expired />;
  const uri = sourceOf(entry, assetType);
  if (!isVideoEntry(entry, assetType)) return <PicturePage uri={uri} onLoad={onLoad} />;
  // An entry can count as a video by its address alone, so a type without "video" in it is dropped
  // and not passed to the player.
  const videoType = assetType?.includes('video') ? assetType : undefined;
  // The player's controls must stay above the panel.
  return (
    <MyContainerCenter style={{ paddingBottom: Math.min(Math.max(2 * panelHeight - FREE_HEIGHT, 0), FREE_HEIGHT - 2) }}>
      <FeedVideoItem url={uri} pause={false} videoType={videoType} onShowFullVideo={onShowFullVideo} />
    </MyContainerCenter>
  );
}

const styles = StyleSheet.create({
  expired: { ...globalStyles.center, gap: Spacing.sm, width: '100%', height: '40%', backgroundColor: 'white' },
});
