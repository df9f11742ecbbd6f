import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { MapPostSortType } from '@/features/map/constants/posts';
import { AlbumPostListComponent } from '@/features/mapPosts/components/AlbumPostListComponent';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.MAP_POST_BY_PERSONAL_SCREEN]: { userId: string };
  }
}

/** One person's map posts, newest first. */
export function MapPostByPersonalScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const params = useRouteParams(ScreenConstant.MAP_POST_BY_PERSONAL_SCREEN, 'userId');
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader title={t('title_profile_post')} />
      {params && <AlbumPostListComponent sortType={MapPostSortType.CREATED_AT} userId={params.userId} />}
    </MySafeAreaView>
  );
}
