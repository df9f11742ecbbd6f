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
  [ModalName.MAP_GUIDELINE_CREATE_POST_MODAL]: { props: {}, sees: 'Post photos on the map' },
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
    // It closes with the response, which is a refusal: the local back-end has no businesses.
    sees: /available yet/,
  },
};
