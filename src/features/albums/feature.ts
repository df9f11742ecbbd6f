import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';

export const albumsFeature = {
  memberScreens: {
    [ScreenConstant.ALBUM_DETAIL]: async () => (await import('./screens/AlbumDetailScreen')).AlbumDetailScreen,
    [ScreenConstant.ALBUM_LIST_SCREEN]: async () => (await import('./screens/AlbumListScreen')).AlbumListScreen,
    [ScreenConstant.PENDING_ALBUM_LIST_SCREEN]: async () =>
      (await import('./screens/PendingAlbumListScreen')).PendingAlbumListScreen,
    [ScreenConstant.GROUP_MEDIA_FILES_SCREEN]: async () =>
      (await import('./screens/GroupMediaFilesScreen')).GroupMediaFilesScreen,
  },
} satisfies Feature;
