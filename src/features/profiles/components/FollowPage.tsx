import { useState } from 'react';
import type { TextKey } from '@/core/i18n/tables';
import { useTranslation } from '@/core/i18n/useTranslation';
import { HomeLoading } from '@/core/ui/lists/screenStates';
import { usePages } from '@/core/ui/lists/usePages';
import { Spacing } from '@/core/ui/sizes';
import { MyTextBoldSm } from '@/core/ui/text/textVariants';
import { useProfile } from '@/features/friends/hooks/useProfile';
import { useProfileItems } from '@/features/friends/hooks/useProfileItems';
import { createFollowLoader, queryFollows, type FollowList } from '../data/followPages';
import { ItemFollowerComponent } from './ItemFollowerComponent';
import { NobodyHere } from './NobodyHere';
import { PagedRows } from './PagedRows';

const idOf = ({ id }: { id: string }) => id;

/** One list of the person's follows: what is stored shows at once, while the server's pages arrive. */
function FollowPage({ list, heading }: { list: FollowList; heading: TextKey }) {
  const { t } = useTranslation();
  const myProfile = useProfile(undefined, false).profile;
  const people = useProfileItems(queryFollows(list));
  const [load] = useState(() => createFollowLoader(list));
  const pages = usePages({ load, getId: idOf });
  if (!people) return <HomeLoading />;
  return (
    <PagedRows
      rows={people}
      pages={pages}
      getId={idOf}
      extraData={myProfile}
      ListHeaderComponent={
        <MyTextBoldSm role="heading" style={{ padding: Spacing.md, paddingBottom: Spacing.xs }}>
          {t(heading)}
        </MyTextBoldSm>
      }
      empty={<NobodyHere text="title_follow_empty" />}
      renderItem={({ item }) => <ItemFollowerComponent profile={item} myProfile={myProfile} />}
    />
  );
}

export const FollowerComponent = () => <FollowPage list="followers" heading="title_search_friend_list_follower" />;

export const FollowingComponent = () => <FollowPage list="following" heading="title_search_friend_list_my_follow" />;
