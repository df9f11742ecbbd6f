import { ModalName } from '@/core/ui/modals/modalNames';
import type { ModalProps } from '@/core/ui/modals/modalRegistry';
import { BUILT_FOR } from './buildBundle';
import type { Name } from './screen';

const nothing = () => {};

type Rows = { [Modal in keyof ModalProps]: { props: ModalProps[Modal]; sees: Name } };

/** Every built modal, as Emma opens it. `sees` is a text or label that only this modal shows. */
export const modals: Rows = {
  // The core and the shell
  [ModalName.ALERT]: { props: { message: 'Leave the picnic?' }, sees: 'Leave the picnic?' },
  [ModalName.MY_ACTION_SHEET]: { props: { datas: [{ id: 1, name: 'Oranges' }] }, sees: 'Oranges' },
  [ModalName.MY_INPUT_MODAL]: { props: { title: 'Name the picnic' }, sees: 'Name the picnic' },
  [ModalName.MY_DOUBLE_INPUT_MODAL]: { props: { firstHint: 'From', secondHint: 'Until' }, sees: 'Until' },
  [ModalName.NUMBER_STEPPER_INPUT_MODAL]: { props: { heading: 'How many?', defaultValue: 12 }, sees: 'How many?' },
  [ModalName.MY_CUSTOM_SUCCESS]: { props: { content: 'All packed' }, sees: 'All packed' },
  [ModalName.PRIMARY_POPUP]: {
    props: { source: { uri: `${BUILT_FOR}/poster.png` }, width: 300, height: 200, buttonTitle: 'Join in' },
    sees: 'Join in',
  },
  [ModalName.TEXT_POPUP]: { props: { hint: 'Write a caption' }, sees: 'Write a caption' },
  [ModalName.WHEEL_PICKER]: { props: { data: [{ title: 'Noon' }, { title: 'Dusk' }] }, sees: 'Dusk' },
  [ModalName.SPLASH_NETWORK_ERROR]: { props: { onPress: nothing }, sees: /^Cannot connect/ },

  // Filters of a search for shops
  [ModalName.CATEGORY_FILTER_SEARCH]: { props: { data: ['002'] }, sees: 'Restaurants' },
  [ModalName.REVIEW_STAR_FILTER_SEARCH]: { props: { data: [5] }, sees: 'Rating' },
  [ModalName.TIME_FILTER_SEARCH]: { props: {}, sees: 'Afternoon' },
  [ModalName.AREA_FILTER_SEARCH]: { props: { data: { id: 9, en: 'Seoul', ko: '서울', children: [] } }, sees: 'Seoul' },

  // Planner
  [ModalName.ACTION_EDIT_DELETE_EVENT_MODAL]: {
    props: { event: { id: 'second', parent_id: 'first' } },
    sees: 'Delete this and future events',
  },

  // Folders
  [ModalName.PASS_ADMIN_MODAL]: {
    props: { data: [{ member_id: 'bo', user: { id: 'bo', name: 'Bo Heir' } }], onApply: nothing },
    sees: 'Bo Heir',
  },

  // Pickers
  [ModalName.MY_CALENDAR_PICKER]: { props: { headerTitle: 'When do we meet?' }, sees: 'When do we meet?' },
  [ModalName.SCROLL_DATE_TIME_PICKER_MODAL]: { props: {}, sees: 'Select Month' },
  [ModalName.TASK_EVENT_SETTING_TIME_MODAL]: {
    props: { task: { id: 'task', parent_id: '', time_data: {} } },
    sees: '23:00',
  },

  // Messages
  [ModalName.MESSAGE_OPTIONS_POPUP]: {
    props: {
      pageOffsetY: 200,
      width: 360,
      height: 60,
      uri: `${BUILT_FOR}/poster.png`,
      isSchedule: false,
      isMySide: true,
      message: { id: 'm1', message_id: 1, type: 'TEXT' } as ModalProps['MyMessageOptionsPopup']['message'],
      room: {},
      callback: nothing,
      onReact: nothing,
    },
    sees: 'Send to noticeboard',
  },
  [ModalName.REACTION_DETAIL]: { props: { groupId: 'picnic', reactions: { '👍': ['ann', 'bo'] } }, sees: 'All (2)' },
  [ModalName.SHARE_MESSAGE_SHEET]: { props: { link: 'https://example.com/picnic' }, sees: 'Other apps' },

  // Account
  [ModalName.CHANGE_LANGUAGE_MODAL]: { props: {}, sees: 'Current Local Time' },
  [ModalName.CONFIRM_PASSWORD_MODAL]: { props: { onConfirmed: nothing }, sees: 'Enter password' },
  [ModalName.UPDATE_REFERRAL_CODE_MODAL]: {
    props: { callBackUpdateReferral: nothing },
    sees: 'Enter the code that your friend gave you.',
  },

  // Vouchers, stamp cards and menus of a shop
  [ModalName.ADMIN_VOUCHER_DETAIL]: {
    props: { item: { id: 'voucher', discount_code: 'ONDA10', discount_type: 'by_percent', discount_percent: 10 } },
    sees: 'ONDA10',
  },
  [ModalName.REWARD_DETAIL]: { props: { data: { tick_index: 3, reward_name: 'A free latte' } }, sees: 'A free latte' },
  [ModalName.CHOOSE_STAMP_REWARD_MODAL]: { props: { data: { reward_name: 'A free cake' } }, sees: 'Place the reward' },
  [ModalName.STAMP_POPUP]: {
    props: { stamp_data: { reward_type: 'gift', reward_name: 'A free bun' }, isAdmin: true },
    sees: 'A free bun',
  },
  [ModalName.CREATE_GROUP_MODAL]: { props: { businessId: 'shop' }, sees: 'Menu group' },
  [ModalName.CREATE_GROUP_MENU_MODAL]: { props: { businessId: 'shop' }, sees: 'New menu group' },
  [ModalName.CREATE_OPTION_MENU_MODAL]: { props: {}, sees: 'New option' },

  // Bank accounts
  [ModalName.CHOOSE_SETTLEMENT_ACCOUNT_MODAL]: { props: { onSelected: nothing }, sees: 'Merri Creek Mutual' },

  // The chat room
  [ModalName.EDIT_BOOK_MARK_NAME]: { props: { nameBookMark: 'Gate code', onConfirmed: nothing }, sees: 'Confirm' },
  [ModalName.SEND_CONTACT_MODAL]: {
    props: { onPressResume: nothing, onPressContactList: nothing },
    sees: 'Send from Contacts',
  },
  [ModalName.SEND_LOCATION_MODAL]: {
    props: { group: { display_name: 'Daniel' }, onPressShare: nothing },
    sees: 'Share this location with Daniel',
  },

  // The map
  [ModalName.MAP_GUIDELINE_CREATE_POST_MODAL]: { props: {}, sees: 'Got it' },
  [ModalName.MAP_EVENT_LIST_MODAL]: {
    props: {
      mapEventList: [{ id: 'spring', name: 'Spring on your street', from_date: '2026-03-01', to_date: '2026-03-05' }],
    },
    sees: /\(5 days\)/,
  },

  // Friends
  [ModalName.FRIEND_ADD_MEMBER_MODAL]: { props: {}, sees: 'Contacts' },

  // Reports and QR codes
  [ModalName.REPORT]: { props: { reportType: 'GROUP', reportId: 'picnic' }, sees: 'Hate Speech' },
  [ModalName.SHARE_CHANNEL_SHEET]: { props: { link: `${BUILT_FOR}/chat/picnic`, folderId: 'picnic' }, sees: 'Save QR' },
  [ModalName.QR_CODE_POPUP]: {
    props: { qrCodeModel: { type: 'JOIN_KIOSK_CHAT', data: { gid: 'table' } }, description: 'Table 7' },
    sees: 'Table 7',
  },
  [ModalName.QR_CODE_UNASSIGNED]: { props: {}, sees: 'QR code not connected' },
  [ModalName.EXPORT_QR_LOADING_MODAL]: {
    props: { business_id: 'shop', template_id: 'A4', items: [] },
    // It closes with the response, which is a refusal: there is no such business.
    sees: /there any more/,
  },

  // Businesses
  [ModalName.CHOOSE_NEW_OWNER]: { props: { businessId: 'shop' }, sees: 'Who will be the new owner?' },
  [ModalName.My_BENEFIT_LIST_MODAL]: { props: { benefit: { name: 'Waiter' } }, sees: 'Position: Waiter' },
  [ModalName.CUSTOMER_MANAGER_ANNOTATION_MODAL]: { props: {}, sees: 'What the letters mean' },

  // Orders
  [ModalName.CLIENT_CART_DETAIL]: { props: { businessId: 'shop' }, sees: 'Your order' },
  [ModalName.KIOSK_ORDER]: {
    props: { data: [{ type: 'TAKE_AWAY', title: 'Take away', icon: 'takeAway' }], onPress: nothing },
    sees: 'Take away',
  },
  [ModalName.KIOSK_CHOOSE_BOOKING_MODAL]: {
    props: { dataList: [{ type: 'NONE', title: 'Any table' }] },
    sees: 'Any table',
  },
  [ModalName.CLIENT_CHOOSE_MENU_OPTION_MODAL]: { props: { menu: { id: 'soup', name: 'Soup' } }, sees: 'Add to cart' },
  [ModalName.CLIENT_EDIT_MENU_SIZE_MODAL]: { props: { menu: { id: 'soup' } }, sees: 'Add another' },
  [ModalName.FREE_UTILITY_MENU_MODAL]: { props: { businessId: 'shop', groupId: 'table' }, sees: 'Call staff' },
  [ModalName.BOOKING_REQUEST_MODAL]: { props: { onConfirmRequestPayment: nothing }, sees: 'Your request' },

  // Bookings and bills
  [ModalName.PERSON_AMOUNT_MODAL]: { props: { onPersonAmountChanged: nothing }, sees: 'How many people?' },
  [ModalName.HOTEL_ROOM_LIST_MODAL]: {
    props: { category: { id: 'double', name: 'Double room', products: [{ id: '301', name: '301' }] } },
    sees: '301',
  },
  [ModalName.HOTEL_ROOM_TYPE_LIST_MODAL]: {
    props: { categories: [{ id: 'double', name: 'Double room' }], onUpdateCategory: nothing },
    sees: 'Double room',
  },
  [ModalName.CANCEL_BILL_REASON_MODAL]: {
    props: { orderId: 'order', isClientCancel: true },
    sees: 'I ordered by mistake',
  },
  [ModalName.REVENUE_OTHER_CURRENCY_MODAL]: {
    props: { defaultCurrency: 'KRW', data: [{ currency: 'AUD', total_revenue: 86.5 }] },
    sees: 'AUD - (A$)',
  },
  [ModalName.DEPOSIT_WARNING_MODAL]: { props: { description: 'Order for at least 20' }, sees: 'Order for at least 20' },
  [ModalName.INPUT_PASSWORD_MODAL]: { props: { businessId: 'shop-onda' }, sees: 'Enter the tablet’s current PIN' },
};
