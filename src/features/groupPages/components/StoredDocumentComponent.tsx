import ChevronRight from 'lucide-react-native/icons/chevron-right';
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyImage } from '@/core/ui/images/MyImage';
import { AbsoluteVideoIcon } from '@/core/ui/media/AbsoluteVideoIcon';
import { MissingPicture } from '@/core/ui/pictures/placeholders';
import { normalize, RadiusSizes, SCREEN_WIDTH, Spacing } from '@/core/ui/sizes';
import { MyTextXxsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { isVideo } from '@/core/utils/files/kinds';
import { getPhotoUrl, getThumbnailUrl, getVideoUrl } from '@/core/utils/files/mediaUrls';
import { GroupAlbumComponent } from '@/features/albums/components/GroupAlbumComponent';
import type { FileItem } from '@/features/albums/functions/sharedItems';
import { useAlbums } from '@/features/albums/hooks/useAlbums';
import { useFetchMediaMessage } from '@/features/albums/hooks/useFetchMediaMessage';
import { ChatIcon } from '@/features/chat/components/ChatIcon';
import type { ChatIconName } from '@/features/chat/constants/chatIconNames';
import { Card } from './Card';
import { SettingItemComponent } from './SettingItemComponent';

const SHOWN = 20;
const CELL = SCREEN_WIDTH / 5.5;

/** The tabs of the media screen. */
const Tab = { MEDIA: 0, FILE: 1, LINK: 2, ALBUM: 3 } as const;

function MediaCell({ item: { url, messageId }, groupId }: { item: FileItem; groupId: string }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const address = isVideo(url) ? getVideoUrl(url) : getPhotoUrl(url);
  return (
    <MyTouchableOpacity
      aria-label={t('label_profile_view_picture')}
      onPress={() => navigate(ScreenConstant.MY_PREVIEWER_IMAGE, { images: [address], messageId, groupId })}
      style={[styles.cell, { backgroundColor: color.interface[20] }]}
    >
      <MyImage
        source={getThumbnailUrl(url)}
        containerStyle={globalStyles.fill}
        childrenError={<MissingPicture width={CELL / 2} height={CELL / 2} />}
      />
      <AbsoluteVideoIcon url={url} iconSize={normalize(24)} />
    </MyTouchableOpacity>
  );
}

interface SectionProps {
  title: string;
  icon: ChatIconName;
  count: number;
  onOpen: () => void;
  isLast?: boolean;
  /** The cells of the preview. */
  children?: ReactNode;
}

function Section({ title, icon, count, onOpen, isLast, children }: SectionProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const hasPreview = !!children && count > 0;
  return (
    <View>
      <SettingItemComponent
        title={count ? `${title} (${count})` : title}
        icon={<ChatIcon name={icon} color={color.interface[60]} />}
        hideRightComponent
        hasBorder={!hasPreview && !isLast}
        onPress={onOpen}
      />
      {hasPreview && (
        <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.strip}>
          {children}
          {count > SHOWN && (
            <MyTouchableOpacity
              onPress={onOpen}
              style={[styles.cell, styles.more, { backgroundColor: color.interface[20] }]}
            >
              <MyTextXxsGray autolink={false} style={styles.moreText}>
                {t('title_chat_option_view_more').format(count - SHOWN)}
              </MyTextXxsGray>
              <ChevronRight size={normalize(14)} color={color.interface[60]} />
            </MyTouchableOpacity>
          )}
        </ScrollView>
      )}
    </View>
  );
}

/** What has been shared in the group, as far as this device holds it. */
export function StoredDocumentComponent({ groupId }: { groupId: string }) {
  const { t } = useTranslation();
  const { images, files, links } = useFetchMediaMessage(groupId);
  const { albumIds } = useAlbums(groupId);
  const newestAlbums = [...albumIds].reverse().slice(0, SHOWN);
  const opener = (tabIndex: number) => () => navigate(ScreenConstant.GROUP_MEDIA_FILES_SCREEN, { groupId, tabIndex });
  return (
    <Card>
      <Section title={t('title_chat_option_media')} icon="photo" count={images.length} onOpen={opener(Tab.MEDIA)}>
        {images.slice(0, SHOWN).map(item => (
          <MediaCell key={`${item.messageId} ${item.url}`} item={item} groupId={groupId} />
        ))}
      </Section>
      <Section title={t('title_chat_option_album')} icon="album" count={albumIds.length} onOpen={opener(Tab.ALBUM)}>
        {newestAlbums.map((id, index) => (
          <GroupAlbumComponent
            key={id}
            item={id}
            groupId={groupId}
            imageSize={CELL}
            needShowMore={false}
            totalRemaining={index === SHOWN - 1 ? albumIds.length - SHOWN : 0}
          />
        ))}
      </Section>
      <Section title={t('title_chat_option_file')} icon="file" count={files.length} onOpen={opener(Tab.FILE)} />
      <Section isLast title={t('title_chat_option_link')} icon="link" count={links.length} onOpen={opener(Tab.LINK)} />
    </Card>
  );
}

const styles = StyleSheet.create({
  strip: { gap: Spacing.xxs, paddingHorizontal: Spacing.md, paddingBottom: Spacing.xs },
  cell: { width: CELL, height: CELL, borderRadius: RadiusSizes.md, overflow: 'hidden' },
  more: { ...globalStyles.center, padding: Spacing.xxs },
  moreText: { textAlign: 'center' },
});
