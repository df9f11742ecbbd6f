/*
 * Lets the person pick friends in a `ContactPicker` and hands it the `submitContact` function that
 * came with the route. The search text is state of the screen: the picker reports it through
 * `onSearch`, and the next render passes it to `useFriendList`, whose result becomes the picker's
 * items.
 */
import { useState } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import type { ProfileItem } from '@/features/friends/data/observeProfiles';
import { useFriendList } from '@/features/friends/hooks/useFriendList';
import { getUserDisplayName } from '@/features/people/functions/userDisplayName';
import { ContactPicker, type ContactPickerParams } from '../components/ContactPicker';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.SEND_PROFILE_FRIEND_SCREEN]: ContactPickerParams;
  }
}

const lookOf = ({ id, user }: ProfileItem) => ({
  key: id,
  name: getUserDisplayName(user),
  phone: user?.phone,
  avatar: user?.avatar,
});

/** Picks friends whose profiles are sent into a chat. */
export function SendProfileFriendScreen() {
  const { t } = useTranslation();
  const params = useRouteParams(ScreenConstant.SEND_PROFILE_FRIEND_SCREEN, 'submitContact');
  const [textSearch, setTextSearch] = useState('');
  // Until `isRead` is true the picker gets undefined in place of `friends`, which keeps an
  // unfinished read apart from an empty list.
  const { friends, isRead } = useFriendList(true, textSearch);
  return (
    params && (
      <ContactPicker
        title={t('title_send_profile_friend_screen')}
        items={isRead ? friends : undefined}
        lookOf={lookOf}
        onSearch={setTextSearch}
        submitContact={params.submitContact}
        empty={<EmptyScreen />}
      />
    )
  );
}
