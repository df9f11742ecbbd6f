import Bookmark from 'lucide-react-native/icons/bookmark';
import CalendarPlus from 'lucide-react-native/icons/calendar-plus';
import Clock from 'lucide-react-native/icons/clock';
import Copy from 'lucide-react-native/icons/copy';
import Eye from 'lucide-react-native/icons/eye';
import EyeOff from 'lucide-react-native/icons/eye-off';
import Forward from 'lucide-react-native/icons/forward';
import Megaphone from 'lucide-react-native/icons/megaphone';
import NotebookPen from 'lucide-react-native/icons/notebook-pen';
import Pencil from 'lucide-react-native/icons/pencil';
import Repeat from 'lucide-react-native/icons/repeat';
import Reply from 'lucide-react-native/icons/reply';
import Send from 'lucide-react-native/icons/send';
import Trash2 from 'lucide-react-native/icons/trash-2';
import { MessageActionType } from '../constants/messageActionType';
import type { OfferedAction } from '../functions/messageActions';

export const ACTION_ICONS: Record<OfferedAction, typeof Copy> = {
  [MessageActionType.SEND_NOW]: Send,
  [MessageActionType.COPY]: Copy,
  [MessageActionType.EDIT]: Pencil,
  [MessageActionType.TIME_EDIT]: Clock,
  [MessageActionType.DELETE]: Trash2,
  [MessageActionType.RECALL]: Trash2,
  [MessageActionType.CREATE_ANNOUNCEMENT]: Megaphone,
  [MessageActionType.REPLY]: Reply,
  [MessageActionType.SHARE]: Forward,
  [MessageActionType.SHARE_AGAIN]: Repeat,
  [MessageActionType.PLANNER]: CalendarPlus,
  [MessageActionType.BOOKMARK]: Bookmark,
  [MessageActionType.UNBOOKMARK]: Bookmark,
  [MessageActionType.MEMO]: NotebookPen,
  [MessageActionType.HIDE]: EyeOff,
  [MessageActionType.SHOW]: Eye,
};
