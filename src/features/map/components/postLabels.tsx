/*
 * Turns an audience or a post action into a menu entry with a translated name and an icon. Two
 * tables hold the text key and icon for each value, and one function per table looks the value up
 * and builds the entry. A value that its table does not know gives undefined, so callers have to
 * expect a gap. The translator defaults to `i18n.t`, and a caller may pass its own.
 */
import Briefcase from 'lucide-react-native/icons/briefcase-business';
import Flag from 'lucide-react-native/icons/flag';
import Globe from 'lucide-react-native/icons/globe';
import Heart from 'lucide-react-native/icons/heart';
import IdCard from 'lucide-react-native/icons/id-card-lanyard';
import Lock from 'lucide-react-native/icons/lock';
import Pencil from 'lucide-react-native/icons/pencil';
import Reply from 'lucide-react-native/icons/reply';
import Share from 'lucide-react-native/icons/share-2';
import Trash from 'lucide-react-native/icons/trash-2';
import UserRoundSearch from 'lucide-react-native/icons/user-round-search';
import UsersRound from 'lucide-react-native/icons/users-round';
import type { ReactNode } from 'react';
import type { TextStyle } from 'react-native';
import i18n, { type Translate } from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import { normalize } from '@/core/ui/sizes';
import { DEFAULT_ALL_ID } from '@/core/utils/globalVariable';
import { MapPostPrivacyType } from '../constants/audiences';
import type { MapPostAction } from '../constants/posts';

/** An entry of a menu or of an action sheet. */
export interface PostLabel<Id = string | number> {
  /**
   * Keeps the type of what the entry was made from, an audience number or an action name, so that
   * a handler gets it back without a cast.
   */
  id: Id;
  name: string;
  icon: ReactNode;
  nameStyle?: TextStyle;
}

type Icon = typeof Globe;

/**
 * Being a `Record` over the enum, the table fails to compile when an audience is added without an
 * entry here.
 */
const audiences: Record<MapPostPrivacyType, readonly [TextKey, Icon]> = {
  [MapPostPrivacyType.ALL]: ['title_create_map_post_permission_all', Globe],
  [MapPostPrivacyType.FAMILY]: ['title_create_map_post_permission_family', Heart],
  [MapPostPrivacyType.FRIENDS]: ['title_create_map_post_permission_friend', UsersRound],
  [MapPostPrivacyType.COLLEAGUE]: ['title_create_map_post_permission_colleague', IdCard],
  [MapPostPrivacyType.WORK]: ['title_create_map_post_permission_business', Briefcase],
  [MapPostPrivacyType.MINE]: ['title_create_map_post_permission_only_me', Lock],
  [MapPostPrivacyType.OTHERS]: ['title_create_map_post_permission_other', UserRoundSearch],
};

/** What an audience is called where a post is written. An action sheet's "all" entry counts as `ALL`. */
export function getPostPermissionName(
  audience: number | null | undefined,
  color = '#0A0A0A',
  t: Translate = i18n.t,
): PostLabel<number> | undefined {
  // The cast lets any number through. One without an entry, such as 7, finds undefined and ends at
  // the next line.
  const look = audiences[audience === DEFAULT_ALL_ID ? MapPostPrivacyType.ALL : (audience as MapPostPrivacyType)];
  if (!look || audience == null) return undefined;
  const [name, AudienceIcon] = look;
  // `id` is the value that was passed in, not the one used for the lookup. An "all" entry of an
  // action sheet thus keeps `DEFAULT_ALL_ID`.
  return { id: audience, name: t(name), icon: <AudienceIcon size={normalize(24)} color={color} /> };
}

const DANGER = '#D20100';

/**
 * The optional third part colours both icon and name. Without it the icon is '#0A0A0A' and
 * `nameStyle` is left out.
 */
const actions: Record<MapPostAction, readonly [TextKey, Icon, string?]> = {
  REPORT: ['menu_post_report', Flag],
  DELETE: ['menu_post_delete', Trash, DANGER],
  SHARE: ['menu_post_share', Share],
  EDIT: ['menu_post_edit', Pencil],
  REPLY: ['menu_post_reply', Reply],
};

export function getPostAction(action: MapPostAction, t: Translate = i18n.t): PostLabel<MapPostAction> | undefined {
  // Looks at the table's own keys only. A plain lookup of a name such as `toString` would find the
  // inherited function and go on as if it were an entry.
  const look = Object.hasOwn(actions, action) && actions[action];
  if (!look) return undefined;
  const [name, ActionIcon, color] = look;
  return {
    id: action,
    name: t(name),
    icon: <ActionIcon size={normalize(20)} color={color ?? '#0A0A0A'} />,
    ...(color && { nameStyle: { color } }),
  };
}
