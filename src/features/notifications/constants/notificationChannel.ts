/** Android channel ids. The server may append to each, so they are also prefixes. */
export const NotificationChannel = {
  TOVIK_DEFAULT_CHANNEL: 'vemo_chat_default_channel',
  TOVIK_NEW_ORDER_CHANNEL: 'vemo_chat__new_order_channel',
  TOVIK_DISH_DONE_CHANNEL: 'vemo_chat__dish_done_channel',
  TOVIK_BADGE_CHANNEL: 'vemo_chat__badge_channel',
} as const;
