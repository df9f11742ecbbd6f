import type { TextKey, TextTable } from './tables';
import { en } from './tables/en';

const families: Readonly<Record<string, string>> = {
  Anonymous: 'S',
  title: 'T',
  tittle: 'T',
  btn: 'B',
  error: 'E',
  message: 'G',
  hint: 'H',
  msg: 'M',
  noti: 'N',
  menu: 'U',
  invalid: 'V',
  label: 'L',
};

/** Translators know these keys by their codes. All others are numbered in the order of the English table. */
const knownCodes: { readonly [key in TextKey]?: string } = {
  title_add_member_to_group_chat: 'T01',
  title_app_amount_hour: 'T02',
  title_app_amount_hour_time: 'T03',
  title_app_date_today: 'T44',
  title_login_account_change_phone_number_warning: 'T133',
  title_login_note: 'T137',
  title_setting_introduction_version: 'T198',
  title_chat_last_message_media: 'T261',
  title_chat_group_name_remove_out_group: 'T266',
  title_chat_group_name_support: 'T267',
  title_member_profile_block_friend: 'T268',
  tittle_customer_group_folder_expired: 'T336',
  tittle_customer_group_folder_expired_desc: 'T337',
  title_announcement_empty: 'T349',
  title_message_action_copy: 'T378',
  title_message_action_edit: 'T380',
  title_group_chat_deleted_desc: 'T407',
  title_message_action_delete: 'T594',
};

/** Date patterns get no code: its letters would be read as part of the pattern. */
function codeKeys() {
  const taken = new Set(Object.values(knownCodes));
  const last = new Map<string, number>();
  const nextCode = (letter: string) => {
    const number = (last.get(letter) ?? 0) + 1;
    last.set(letter, number);
    return letter + String(number).padStart(2, '0');
  };
  return (key: string) => {
    const letter = families[key.split('_')[0]!];
    if (!letter) return undefined;
    const known = knownCodes[key as TextKey];
    if (known) return known;
    let code = nextCode(letter);
    while (taken.has(code)) code = nextCode(letter);
    return code;
  };
}

/** In the developer variants, Portuguese and German swap their texts for guests. */
const portugueseGuests: TextTable = {
  Anonymous: 'Visitante',
  Anonymous_tovik_pos: 'Cliente Tovik POS',
  Anonymous_tablet: 'Cliente de Pedido com Tablet',
};
const englishGuests: TextTable = {
  Anonymous: en.Anonymous,
  Anonymous_tovik_pos: en.Anonymous_tovik_pos,
  Anonymous_tablet: en.Anonymous_tablet,
};
const guests: Readonly<Record<string, TextTable>> = { pt: portugueseGuests, de: englishGuests };

/** A language's table with each key's code in front of its text, so that any text on a screen leads to its key. */
export function developerTable(language: string, table: TextTable): TextTable {
  const codeOf = codeKeys();
  const texts = Object.entries({ ...en, ...table, ...guests[language] });
  return Object.fromEntries(
    texts.map(([key, text]) => {
      const code = codeOf(key);
      if (!code) return [key, text];
      return [key, text ? `(${code}) ${text}` : `(${code})`];
    }),
  );
}
