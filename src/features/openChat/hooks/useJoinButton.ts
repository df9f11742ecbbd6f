import { useState } from 'react';
import { requireLoginAndRun } from '@/core/navigation/loginGate';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { AnonymousProfile } from '@/core/network/answers/anonymousProfiles';
import { getUid, isMe } from '@/core/storage/signInKeys';
import { useFocusEffectFetchApi } from '@/core/utils/hooks/useFocusEffectFetchApi';
import { openProfileSheet } from '../components/openProfileSheet';
import { useFetchProfileAnonymousList } from './useFetchProfileAnonymousList';
import { useJoinOpenChat } from './useJoinOpenChat';

/** The action of a room's join button: it joins at once, or first asks under which profile. */
export function useJoinButton(groupId: string, allowsAnonymous: boolean) {
  const { joinOpenChat } = useJoinOpenChat();
  const { profileList, defaultProfile, fetchList } = useFetchProfileAnonymousList();
  const [created, setCreated] = useState<AnonymousProfile>();
  const [isWaiting, setIsWaiting] = useState(false);
  const join = (profileId: string) => void joinOpenChat(groupId, profileId, undefined, true);

  function chooseProfile(added?: AnonymousProfile) {
    const known = (profileList ?? []).filter(({ id }) => id !== added?.id);
    openProfileSheet({
      profiles: added ? [...known, added] : known,
      preselected: added ?? known.find(({ uid }) => isMe(uid)),
      onAdd: () => navigate(ScreenConstant.CREATE_ANONYMOUS_PROFILE_SCREEN, { callback: setCreated }),
      onJoin: join,
    });
  }

  // Navigation closes every modal, so the sheet for a new profile opens only once this screen is back in front.
  useFocusEffectFetchApi(() => {
    if (!created && !isWaiting) return;
    setCreated(undefined);
    setIsWaiting(false);
    chooseProfile(created);
  }, [created, isWaiting]);

  async function start() {
    // A default profile has the id of its account.
    if (!allowsAnonymous) return join(defaultProfile?.id ?? getUid() ?? '');
    if (profileList) return chooseProfile();
    await fetchList();
    setIsWaiting(true);
  }

  return () => requireLoginAndRun(start);
}
