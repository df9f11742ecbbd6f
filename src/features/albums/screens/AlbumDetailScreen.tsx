/*
 * Shows an album from the chat store and brings it up to date in the background. The stored album
 * is drawn at once, while a refresh asks for its details and sets the pull state, which decides
 * what stands in for missing pictures. New media take another path: the picker's callback submits
 * an upload job and returns here, where the pending uploads are listed above the pictures. The
 * outer screen checks the route's parameters and gives each album a fresh inner component.
 */
import EllipsisVertical from 'lucide-react-native/icons/ellipsis-vertical';
import ImagePlus from 'lucide-react-native/icons/image-plus';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { MyPrimaryBottomButton } from '@/core/ui/buttons/bottomButtons';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { MyContainer, MySafeAreaView } from '@/core/ui/layout/containers';
import { NotLoaded } from '@/core/ui/lists/NotLoaded';
import { AssetType } from '@/core/ui/media/assetType';
import { normalize } from '@/core/ui/sizes';
import { MyTextBold, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useEffectFetchApi } from '@/core/utils/hooks/useEffectFetchApi';
import { formatNumber } from '@/core/utils/number';
import { ChatPage } from '@/features/chat/components/ChatPage';
import { submitUploadAlbums } from '@/features/chat/data/albums/uploadAlbums';
import type { StoredAlbum } from '@/features/chat/data/store/chatStoreState';
import { MAX_FILE_CHAT_SELECT } from '@/features/chatRoom/constants/fileLimits';
import { PhotoPickerType } from '@/features/media/constants/photoPickerType';
import { openAlbumMenu } from '../components/albumMenus';
import { GroupImageComponent } from '../components/GroupImageComponent';
import { PendingAlbumUploadComponent } from '../components/PendingAlbumUploadComponent';
import { UploadAlbumModel } from '../functions/uploadAlbumModel';
import { useDeleteAlbum, useFetchAlbumDetail, useFetchAlbums } from '../hooks/useAlbumOperations';
import { useAlbum } from '../hooks/useAlbums';

interface AlbumDetailParams {
  groupId: string;
  /**
   * Together with groupId it finds the album in the store, so neither is enough alone.
   */
  albumId: string;
  /** Hides the button that adds media. */
  notUpload?: boolean;
}

/**
 * Adds this screen's parameters to the shared route types, so that navigate and useRouteParams are
 * checked against them.
 */
declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.ALBUM_DETAIL]: AlbumDetailParams;
  }
}

/**
 * Takes the stored album and not just its id, because the job carries the name as well. The picker
 * hands its result to the callback, so nothing is returned here.
 */
function addMedia(groupId: string, { id: albumId, name }: StoredAlbum) {
  navigate(ScreenConstant.PHOTO_PICKER, {
    maxSelection: MAX_FILE_CHAT_SELECT,
    canGoBack: false,
    canCrop: false,
    assetType: AssetType.All,
    photoPickerType: PhotoPickerType.SEND_TO_ALBUM,
    callback(media) {
      // An empty choice would make a job without files, so nothing is submitted and the screen
      // isn't changed.
      if (media.length === 0) return;
      // Not awaited, so the album is shown while the files are still being sent. A null name
      // becomes undefined, the only empty value that the job's type takes.
      void submitUploadAlbums(UploadAlbumModel.generateAlbumUpload(groupId, albumId, name ?? undefined, media));
      navigate(ScreenConstant.ALBUM_DETAIL, { groupId, albumId });
    },
  });
}

function AlbumTitle({ album }: { album: StoredAlbum }) {
  const { t } = useTranslation();
  // Loaded pictures win over the total that came with the album. With 3 images and a total of 10
  // it shows 3, and an empty array shows 0, because ?? passes over null and undefined only. The
  // total serves until the images are stored.
  const count = album.images?.length ?? album.total_images ?? 0;
  return (
    <View style={styles.title}>
      <MyTextBold role="heading" autolink={false} numberOfLines={1}>
        {album.name}
      </MyTextBold>
      <MyTextXsGray>{t('title_chat_option_album_count').format(formatNumber(count))}</MyTextXsGray>
    </View>
  );
}

/**
 * Album is undefined until the store has it. The title, the menu and the add button need it and
 * wait, while the list is mounted from the start, so that it can show the loading or failed state.
 */
function AlbumDetail({ groupId, albumId, notUpload }: AlbumDetailParams) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const album = useAlbum(groupId, albumId);
  const { deleteAlbumInStore } = useDeleteAlbum(groupId, albumId);
  // An album that is reported as not found is taken out of the store too, so the screen doesn't go
  // on drawing a stored copy.
  const { fetchAlbumDetail } = useFetchAlbumDetail(groupId, () => void deleteAlbumInStore());
  const { fetchAlbums } = useFetchAlbums();
  // The state of the latest refresh, needed because the store can't tell "not fetched yet" from
  // "fetch failed": in both cases images is undefined.
  const [pull, setPull] = useState<'pending' | 'done' | 'failed'>('pending');
  // Serves the first load, the pull gesture and the retry button. Going back to pending first
  // clears an earlier failure, so NotLoaded stops showing it during a retry.
  const refresh = () => {
    setPull('pending');
    void fetchAlbumDetail({ album_id: albumId }).then(isDone => setPull(isDone ? 'done' : 'failed'));
    // Only the list of albums tells whose it is, and a message can lead here before that was ever fetched.
    if (!album?.owner) void fetchAlbums({ group_id: groupId }, false, false);
  };
  // What is stored is drawn first: decoding thousands of pictures would hold that up.
  useEffectFetchApi(refresh, [albumId]);
  // True only if no images are stored and no refresh has succeeded. Stored images, even an empty
  // array, stay in view after a failed refresh. After a successful one the placeholder is left
  // out, and the list gets undefined for empty.
  const isMissing = !album?.images && pull !== 'done';

  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader
        titleCustomComponent={album ? <AlbumTitle album={album} /> : <View />}
        hideRightComponent={!album}
        rightCustomComponent={<EllipsisVertical size={normalize(22)} color={color.text[80]} />}
        rightLabel={t('label_album_options').format(album?.name ?? '')}
        onRightPress={() => album && void openAlbumMenu(groupId, album, true)}
      />
      <MyContainer>
        <GroupImageComponent
          groupId={groupId}
          albumId={albumId}
          albumImages={album?.images}
          isFromAlbum
          isNeedGroupAll
          onRefresh={refresh}
          empty={isMissing ? <NotLoaded hasFailed={pull === 'failed'} onRetry={refresh} /> : undefined}
          ListHeaderComponent={
            <PendingAlbumUploadComponent groupId={groupId} albumId={albumId} scrollEnabled={false} />
          }
        />
      </MyContainer>
      {album && !notUpload && (
        <MyPrimaryBottomButton
          title={t('title_chat_add_image_to_album')}
          icon={<ImagePlus size={normalize(20)} color={color.primaryContrast} />}
          onPress={() => addMedia(groupId, album)}
        />
      )}
    </MySafeAreaView>
  );
}

/** One album: its media, below the uploads that are still on their way. */
export function AlbumDetailScreen() {
  // Both ids are required, and without them nothing is drawn. The key below is the album's id, so
  // opening another album starts with a new pull state and not with the last one's result.
  const params = useRouteParams(ScreenConstant.ALBUM_DETAIL, 'groupId', 'albumId');
  return (
    params && (
      <ChatPage key={params.albumId} groupId={params.groupId}>
        <AlbumDetail {...params} />
      </ChatPage>
    )
  );
}

const styles = StyleSheet.create({ title: { flexShrink: 1, alignItems: 'center', marginHorizontal: normalize(44) } });
