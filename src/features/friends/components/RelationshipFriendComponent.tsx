/*
 * Connects a list of people in one relationship to the four hooks that accept, reject, cancel and
 * unblock. The people come from the parent, and nothing is removed from the list here. Each answer
 * is followed by a fetch of profiles and requests, and a changed list is expected to come back
 * through the profiles prop.
 */
import { StyleSheet, View } from 'react-native';
import { push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { HomeLoading } from '@/core/ui/lists/screenStates';
import { Spacing } from '@/core/ui/sizes';
import type { ProfileType } from '@/features/people/constants/profileType';
import { fetchProfileAndRequestList } from '../data/fetchProfiles';
import type { ProfileItem } from '../data/observeProfiles';
import { getUserId } from '../functions/rowPerson';
import { useAcceptRequestAddFriend } from '../hooks/useAcceptRequestAddFriend';
import { useAreRelationsKnown } from '../hooks/useAreRelationsKnown';
import { useCancelRequestAddFriend } from '../hooks/useCancelRequestAddFriend';
import { useRejectRequestAddFriend } from '../hooks/useRejectRequestAddFriend';
import { useUnBlockFriend } from '../hooks/useUnBlockFriend';
import { FriendListByTypeComponent } from './FriendListByTypeComponent';

interface RelationshipFriendProps {
  profiles: readonly ProfileItem[];
  profileType: ProfileType;
}

/** Requests or blocked people, with buttons that answer them. */
export function RelationshipFriendComponent({ profiles, profileType }: RelationshipFriendProps) {
  const { acceptRequestAddFriend } = useAcceptRequestAddFriend();
  const { rejectRequestAddFriend } = useRejectRequestAddFriend();
  const { cancelRequestAddFriend } = useCancelRequestAddFriend();
  const { unBlockFriend } = useUnBlockFriend();
  const areKnown = useAreRelationsKnown();
  // An empty list counts as truly empty only once the relations are known; before that it shows as
  // loading. This return must stay below the hooks, since React needs them to run in the same
  // order on each render.
  if (profiles.length === 0 && !areKnown) return <HomeLoading />;

  // The lists are fetched after a failure, too: a request that can't be answered any more goes from the screen.
  const then = (act: (request: { uid: string }) => Promise<unknown>) => async (person: ProfileItem) => {
    // Waits, so that the fetch starts after the answer and not beside it. The fetch itself isn't
    // awaited: the handler's promise doesn't tell when the new lists have arrived.
    await act({ uid: getUserId(person) });
    fetchProfileAndRequestList();
  };
  // The list gets all four handlers whatever the profileType is, and the type goes with them so
  // that it can tell the cases apart.
  return (
    <View style={styles.list}>
      <FriendListByTypeComponent
        friendList={profiles}
        profileType={profileType}
        onRefresh={fetchProfileAndRequestList}
        onPress={person => push(ScreenConstant.PROFILE_SCREEN, { userId: getUserId(person) })}
        onAcceptRequestAddFriend={then(acceptRequestAddFriend)}
        onRejectRequestAddFriend={then(rejectRequestAddFriend)}
        onCancelRequestFriend={then(cancelRequestAddFriend)}
        onUnBlockFriend={then(unBlockFriend)}
      />
    </View>
  );
}

const styles = StyleSheet.create({ list: { flex: 1, marginTop: Spacing.xxs } });
