/*
 * Makes three pages from one pattern: each reads the people of its relationship that match the
 * search text, and shows loading until they have been read.
 */
import { MyDivider } from '@/core/ui/layout/dividers';
import { HomeLoading } from '@/core/ui/lists/screenStates';
import { ProfileType } from '@/features/people/constants/profileType';
import { useProfileList } from '../hooks/useProfileList';
import { RelationshipFriendComponent } from './RelationshipFriendComponent';

export interface RelationshipPageProps {
  /** Part of a name. */
  keySearch?: string;
}

/** The people of one relationship whom a text finds, with the buttons that end it. */
const pageOf =
  (profileType: ProfileType) =>
  ({ keySearch }: RelationshipPageProps) => {
    const { profiles, isRead } = useProfileList({ type: profileType, textSearch: keySearch });
    return (
      <>
        <MyDivider />
        {isRead ? <RelationshipFriendComponent profiles={profiles} profileType={profileType} /> : <HomeLoading />}
      </>
    );
  };

/**
 * The pages are made once, when the module loads. Calling pageOf during a render would give React
 * a new component type each time and mount the page afresh.
 */
export const SearchMemberByInvitationsComponent = pageOf(ProfileType.INVITATIONS);
export const SearchMemberByMyRequestsComponent = pageOf(ProfileType.MY_REQUESTS);
export const SearchMemberByBlocksComponent = pageOf(ProfileType.BLOCK);
