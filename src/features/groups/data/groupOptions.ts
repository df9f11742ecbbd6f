import { goBack, navigate } from '@/core/navigation/navigation';
import { PinCodeSetupType } from '@/core/navigation/pinCodeSetupType';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { getUid } from '@/core/storage/signInKeys';
import type { GroupModel } from '@/core/storage/tables/groups';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { insertAtPosition } from '@/core/utils/objects';
import { MuteType } from '@/features/chat/constants/groupTypes';
import { pullGroupList } from '@/features/chat/data/groups/fetchGroups';
import { fetchGroupsOnce } from '@/features/chat/data/groups/observeGroups';
import { navigateToOptionChat } from '@/features/chat/data/opening/openChat';
import { orderGroups } from '@/features/chat/functions/groupOrder';
import type { ChatGroupOption } from '../constants/chatGroupOption';
import { NON_PIN } from '../constants/folders';
import { makePinDataList } from '../functions/makePinDataList';
import { confirmEnding, confirmForGroup, confirmLeaving } from './confirm';
import { deleteGroup, finishGroup, leaveGroup, muteGroup, pinGroup, updateLockGroup } from './groupActions';

/** A chat and where a list shows it. */
export interface ListedGroup {
  group: GroupModel;
  index: number;
  /** The list in the order shown. */
  groups: readonly GroupModel[];
  folderId: string;
}

/** Lets the sheet close before the editor opens. */
const EDITOR_DELAY = 100;

/** The chats of a list as they are stored by now, in the order that their pins give them. */
async function newestOrder(groups: readonly GroupModel[]) {
  const listed = new Set(groups.map(({ id }) => id));
  return orderGroups(
    (await fetchGroupsOnce()).filter(({ id }) => listed.has(id)),
    true,
  );
}

/**
 * Pins a chat at a position of its list, or unpins it. The request holds all pins of the list, so the other ones have to
 * be the newest: the person may have changed them on another device.
 */
export async function pinListedGroup({ group, index, groups, folderId }: ListedGroup, position = index) {
  let newest = groups;
  const isNewest = await underOverlay(pullGroupList, async () => void (newest = await newestOrder(groups)));
  if (!isNewest) return false;
  const others = newest.filter(({ id }) => id !== group.id);
  const order = position === NON_PIN ? newest : insertAtPosition(others, position, group);
  return pinGroup({ pins: makePinDataList(group.id, position, order), channel_id: folderId });
}

/** The PIN screen doesn't close itself. It stays open while the request runs. */
const afterPinCheck = (action: (pinCode?: string) => Promise<unknown>) =>
  navigate(ScreenConstant.CLIENT_PINCODE_SETUP_SCREEN, {
    screenType: PinCodeSetupType.TYPE_VALIDATE,
    callback: pinCode => action(pinCode).then(goBack),
  });

function confirmDelete(group: GroupModel) {
  const remove = () => deleteGroup(group.id);
  if (group.is_lock) {
    const removeWithPin = () => afterPinCheck(remove);
    confirmForGroup(
      group,
      'title_chat_delete_group_locked_confirm',
      'title_chat_delete_group_locked_confirm_desc',
      removeWithPin,
    );
  } else confirmForGroup(group, 'title_chat_delete_group_confirm', 'title_chat_delete_group_confirm_desc', remove);
}

/** What each entry of the option sheet does. `requirePinCode` has a person without a PIN set one before locking. */
export function runGroupOption(
  option: ChatGroupOption,
  listed: ListedGroup,
  requirePinCode: (action: () => void) => void,
) {
  const { group } = listed;
  const group_id = group.id;
  const actions: Record<ChatGroupOption, () => unknown> = {
    PIN_CHAT: () => pinListedGroup(listed),
    UNPIN_CHAT: () => pinListedGroup(listed, NON_PIN),
    LOCK_GROUP: () => requirePinCode(() => void updateLockGroup({ group_id, is_lock: true })),
    UNLOCK_GROUP: () => afterPinCheck(pin_code => updateLockGroup({ group_id, is_lock: false, pin_code })),
    OFF_NOTIFICATION: () => muteGroup({ group_id, mute: MuteType.FOREVER }, group),
    ON_NOTIFICATION: () => muteGroup({ group_id, mute: MuteType.NONE }, group),
    LEAVE_GROUP: () => confirmLeaving(group, () => leaveGroup(group_id)),
    EDIT_GROUP: () =>
      setTimeout(() => navigate(ScreenConstant.CREATE_MEMO_SCREEN, { groupId: group_id }), EDITOR_DELAY),
    SETTING_GROUP: () => navigateToOptionChat({ groupId: group_id, userId: getUid() }),
    END_GROUP: () => confirmEnding(() => finishGroup(group_id)),
    DELETE_GROUP: () => confirmDelete(group),
  };
  actions[option]();
}
