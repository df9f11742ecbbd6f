/*
 * Turns actions into menu rows, each with an icon and a style for its name. The keys of the icon
 * table are also the ids accepted, so a new action compiles only once it has an icon.
 */
import Copy from 'lucide-react-native/icons/copy';
import Flag from 'lucide-react-native/icons/flag';
import Pencil from 'lucide-react-native/icons/pencil';
import Pin from 'lucide-react-native/icons/pin';
import Reply from 'lucide-react-native/icons/reply';
import Trash2 from 'lucide-react-native/icons/trash-2';
import { normalize } from '@/core/ui/sizes';
import { lightTheme } from '@/core/ui/theme/theme';

const icons = { PIN: Pin, REPLY: Reply, COPY: Copy, EDIT: Pencil, REPORT: Flag, DELETE: Trash2 };

/** The rows of the menus of posts, comments and votes. What can't be undone is red. */
export const getMenuEntries = <Id extends keyof typeof icons>(actions: readonly { id: Id; name: string }[]) =>
  actions.map(({ id, name }) => {
    const Icon: typeof Pin = icons[id];
    const { accents, text } = lightTheme.color;
    // Left undefined for other ids, so that their icon falls back to the text colour and their
    // name gets no extra style.
    const warning = id === 'DELETE' ? { color: accents.primary } : undefined;
    return { id, name, icon: <Icon size={normalize(22)} color={warning?.color ?? text[80]} />, nameStyle: warning };
  });
