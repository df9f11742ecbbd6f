/*
 * Turns a chat's state and the person's rights into the rows of an option sheet. The flags first
 * give a list of option ids in display order, and each id is then mapped to its text, icon and
 * colour.
 */
import Bell from 'lucide-react-native/icons/bell';
import BellOff from 'lucide-react-native/icons/bell-off';
import Lock from 'lucide-react-native/icons/lock';
import LockOpen from 'lucide-react-native/icons/lock-open';
import LogOut from 'lucide-react-native/icons/log-out';
import MessageCircleX from 'lucide-react-native/icons/message-circle-x';
import Pencil from 'lucide-react-native/icons/pencil';
import Pin from 'lucide-react-native/icons/pin';
import PinOff from 'lucide-react-native/icons/pin-off';
import Settings from 'lucide-react-native/icons/settings';
import Trash2 from 'lucide-react-native/icons/trash-2';
import type { SheetEntry } from '@/core/ui/modals/sheetSelection';
import { normalize } from '@/core/ui/sizes';
import type { Theme } from '@/core/ui/theme/theme';
import { ChatGroupOption } from '../constants/chatGroupOption';
import { getChatGroupOptionDisplay } from '../functions/getChatGroupOptionDisplay';

export interface ChatGroupOptionEntry extends SheetEntry {
  id: ChatGroupOption;
}

/**
 * A `Record` over all options, so a new option without an icon doesn't compile.
 */
const icons: Record<ChatGroupOption, typeof Pin> = {
  PIN_CHAT: Pin,
  UNPIN_CHAT: PinOff,
  OFF_NOTIFICATION: BellOff,
  ON_NOTIFICATION: Bell,
  LEAVE_GROUP: LogOut,
  DELETE_GROUP: Trash2,
  LOCK_GROUP: Lock,
  UNLOCK_GROUP: LockOpen,
  EDIT_GROUP: Pencil,
  SETTING_GROUP: Settings,
  END_GROUP: MessageCircleX,
};

/**
 * These rows get the accent colour for both icon and text.
 */
const destructive = new Set<ChatGroupOption>(['LEAVE_GROUP', 'DELETE_GROUP', 'END_GROUP']);

/** The entries of a chat's option sheet, in their order. */
export function getChatGroupOptionData(
  isPinned: boolean,
  isNotificationOn: boolean,
  canLeave: boolean,
  { color }: Theme,
  isMemo = false,
  isLocked = false,
  canDelete = false,
  hidesSettings = false,
  canEnd = false,
): ChatGroupOptionEntry[] {
  // Each line yields an id or false, and the filter drops the false ones. A pinned, locked memo
  // gives Unpin, Unlock and Edit. The last three flags aren't checked against `isMemo`, so the
  // caller decides whether a memo can be deleted.
  const options = [
    isPinned ? ChatGroupOption.UNPIN_CHAT : ChatGroupOption.PIN_CHAT,
    isMemo && (isLocked ? ChatGroupOption.UNLOCK_GROUP : ChatGroupOption.LOCK_GROUP),
    !isMemo && (isNotificationOn ? ChatGroupOption.OFF_NOTIFICATION : ChatGroupOption.ON_NOTIFICATION),
    !isMemo && !hidesSettings && ChatGroupOption.SETTING_GROUP,
    isMemo && ChatGroupOption.EDIT_GROUP,
    canLeave && ChatGroupOption.LEAVE_GROUP,
    canDelete && ChatGroupOption.DELETE_GROUP,
    canEnd && ChatGroupOption.END_GROUP,
  ].filter(option => option !== false);

  return options.map(id => {
    const Icon = icons[id];
    // Undefined for ordinary options, which leaves the name in its default style and gives the
    // icon the text colour.
    const warning = destructive.has(id) ? { color: color.accents.primary } : undefined;
    return {
      id,
      name: getChatGroupOptionDisplay(id, isMemo),
      icon: <Icon size={normalize(22)} color={warning?.color ?? color.text[80]} />,
      nameStyle: warning,
    };
  });
}
