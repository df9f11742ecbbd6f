import i18n from '@/core/i18n/i18n';
import { navigate, push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { makeCall } from '@/core/utils/actions/links';
import { showError } from '@/core/utils/feedback';
import { navigateToChat } from '@/features/chat/data/opening/openChat';
import { makeDraftMySelfGroup, makeDraftPersonGroup } from '@/features/chat/functions/draftGroups';
import { getPhone, getUserId, isOwnRow, type RowPerson } from '../functions/rowPerson';

/** Opens the profile under which somebody is shown; of the person, what they can change of it. */
export function openProfile(person: RowPerson) {
  const { user } = person;
  if (isOwnRow(person)) navigate(ScreenConstant.EDIT_USER_INFO);
  else if (user?.is_default === false && user.profile_id) {
    push(ScreenConstant.PROFILE_SCREEN2, { profileId: user.profile_id });
  } else push(ScreenConstant.PROFILE_SCREEN, { userId: getUserId(person) });
}

/** Opens the chat with somebody; with the person, the one for notes to oneself. */
export function openChatWith(person: RowPerson) {
  const known = { ...person, user: { ...person.user, id: getUserId(person) } };
  const draftGroup = isOwnRow(person) ? makeDraftMySelfGroup(known) : makeDraftPersonGroup(known);
  void navigateToChat({ groupId: draftGroup.id, draftGroup });
}

export function callPerson(person: RowPerson) {
  const phone = getPhone(person);
  if (phone) void makeCall(phone);
  else showError(i18n.t('error_no_phone_number'));
}
