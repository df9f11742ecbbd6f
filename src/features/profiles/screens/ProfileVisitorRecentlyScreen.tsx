/*
 * Loads the log of visits to the signed-in person's profile page by page and draws each visit as a
 * row with the viewer's avatar, name and time. usePages holds the loaded visits, and PagedRows
 * gets them both as rows and as the pages that it works with. Tapping a row opens the viewer's
 * profile.
 */
import { useTranslation } from '@/core/i18n/useTranslation';
import { push } from '@/core/navigation/navigation';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { ProfileVisit } from '@/core/network/answers/profiles';
import { socialApi } from '@/core/network/services/registry';
import { getUid } from '@/core/storage/signInKeys';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { MyPrimaryCell } from '@/core/ui/lists/MyPrimaryCell';
import { usePages } from '@/core/ui/lists/usePages';
import { MyTextXsGray } from '@/core/ui/text/textVariants';
import { DEFAULT_PAGE_COUNT_ALL } from '@/core/utils/globalVariable';
import { useTimeAgo } from '@/core/utils/hooks/useClock';
import { useDisplayName } from '@/features/people/hooks/useKnownPeople';
import { PagedRows } from '../components/PagedRows';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.PROFILE_VISITOR_RECENTLY_SCREEN]: NoParams;
  }
}

/**
 * Identifies a visit by its viewer and not by the visit itself. Visit also uses the result as the
 * userId of the profile to open, so it has to remain a user's id.
 */
const idOf = ({ viewer_user }: ProfileVisit) => viewer_user.id;

/**
 * A component of its own because useTimeAgo and useDisplayName are hooks, which may not be called
 * from the renderItem callback.
 */
function Visit({ visit }: { visit: ProfileVisit }) {
  const time = useTimeAgo(visit.updated_at);
  return (
    <MyPrimaryCell
      avatar={visit.viewer_user.avatar}
      title={useDisplayName(visit.viewer_user)}
      rightComponent={<MyTextXsGray>{time}</MyTextXsGray>}
      onItemPress={() => push(ScreenConstant.PROFILE_SCREEN, { userId: idOf(visit) })}
    />
  );
}

/** Who has looked at the person's profile. */
export function ProfileVisitorRecentlyScreen() {
  const { t } = useTranslation();
  // getUid is asked on each load, not once when the screen opens, and the fallback keeps
  // to_user_id a string when there is no uid.
  const visits = usePages({
    load: async (page_number, page_count) =>
      (await socialApi.visitProfileList({ page_number, page_count, to_user_id: getUid() ?? '' })).view_logs,
    getId: idOf,
    pageSize: DEFAULT_PAGE_COUNT_ALL,
  });
  return (
    <TitledScreen title={t('title_visitor_recently')}>
      <PagedRows rows={visits.items} pages={visits} getId={idOf} renderItem={({ item }) => <Visit visit={item} />} />
    </TitledScreen>
  );
}
