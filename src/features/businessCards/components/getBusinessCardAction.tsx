/*
 * Builds the entries of a card's menu from a fixed table, which gives each action its text key,
 * its icon and, if it needs one, a colour.
 */
import Flag from 'lucide-react-native/icons/flag';
import Pencil from 'lucide-react-native/icons/pencil';
import Trash2 from 'lucide-react-native/icons/trash-2';
import i18n from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import { normalize } from '@/core/ui/sizes';

const DANGER = '#D20100';

export type BusinessCardAction = 'EDIT' | 'REPORT' | 'DELETE';

/**
 * The third element is optional. With it, icon and name share the colour; without it, the icon is
 * dark and the name gets no style of its own.
 */
const looks: Record<BusinessCardAction, readonly [TextKey, typeof Flag, string?]> = {
  EDIT: ['menu_business_card_edit', Pencil],
  REPORT: ['menu_business_card_report', Flag],
  DELETE: ['menu_business_card_delete', Trash2, DANGER],
};

/** The entry of a card's menu. */
export function getBusinessCardAction(action: BusinessCardAction) {
  const [name, Icon, color] = looks[action];
  return {
    id: action,
    name: i18n.t(name),
    icon: <Icon size={normalize(20)} color={color ?? '#0A0A0A'} />,
    nameStyle: color ? { color } : undefined,
  };
}
