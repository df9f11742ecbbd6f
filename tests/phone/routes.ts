import type { RouteParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { VerifyCodeType } from '@/features/account/constants/accountTypes';
import { PinCodeSetupType } from '@/features/ordering/constants/pinCodeSetupType';
import { personByKey } from '@server/seed/people';
import { BUILT_FOR } from './buildBundle';
import type { Name } from './screen';

const emma = personByKey('emma');
const groupId = [emma.id, personByKey('daniel').id].sort().join('&');
const phone = `+${emma.phone}`;

type Rows = { [Route in keyof RouteParams]: { params: RouteParams[Route]; sees: Name } };

/**
 * Every built route and tab, as Emma opens it. `sees` is a text or label that only this screen shows: best one that
 * comes from its parameters or from the back-end.
 */
export const routes: Rows = {
  // The shell
  // It has no text: what shows is the main screen that it leads to.
  [ScreenConstant.SPLASH]: { params: {}, sees: 'My Vemo' },
  [ScreenConstant.PERMISSION]: { params: {}, sees: 'Allow access to use every feature' },
  [ScreenConstant.MAIN]: { params: { screen: ScreenConstant.CHAT_TAB_SCREEN }, sees: 'Community' },
  [ScreenConstant.MORE_SCREEN]: { params: {}, sees: emma.name },
  [ScreenConstant.WEBVIEW]: { params: { title: 'House rules', url: BUILT_FOR }, sees: 'House rules' },
  [ScreenConstant.SYSTEM_MAINTENANCE]: { params: { maintenance: { title: 'Back at noon' } }, sees: 'Back at noon' },
  [ScreenConstant.SYSTEM_REQUIRED_UPDATE]: { params: { message: 'Now with oranges' }, sees: 'Update now' },
  [ScreenConstant.CHOOSE_COLOR_SCREEN]: { params: { color: '#8653F5' }, sees: 'Spectrum' },

  // Albums and places
  [ScreenConstant.ALBUM_DETAIL]: { params: { groupId, albumId: 'album-away' }, sees: 'Away weekend' },
  [ScreenConstant.ALBUM_LIST_SCREEN]: { params: { groupId }, sees: 'Create New Album' },
  [ScreenConstant.PENDING_ALBUM_LIST_SCREEN]: { params: { groupId, albumId: 'album-away' }, sees: 'Upload List' },
  [ScreenConstant.GROUP_MEDIA_FILES_SCREEN]: { params: { groupId, tabIndex: 3 }, sees: 'Add Album' },
  [ScreenConstant.SEND_LOCATION_SCREEN]: { params: { submitLocation: () => {} }, sees: /location/ },

  // Pictures and notes
  [ScreenConstant.PHOTO_PICKER]: { params: { maxSelection: 3, callback() {} }, sees: 'Select' },
  [ScreenConstant.PHOTO_CROP_SCREEN]: { params: { callback() {} }, sees: 'Portrait' },
  [ScreenConstant.MY_IMAGE_VIEWING]: { params: { maxSelection: 1, callback() {} }, sees: 'Select' },
  [ScreenConstant.MY_PREVIEWER_IMAGE]: { params: { images: ['cat.svg', 'goal.mp4'], index: 1 }, sees: '2/2' },
  [ScreenConstant.CREATE_EXTEND_MESSAGE]: { params: { groupId, messageText: 'Oats' }, sees: '4/5000' },
  [ScreenConstant.EXTEND_MESSAGE_DETAIL]: { params: { groupId, messageId: 1 }, sees: 'More actions' },

  // Pickers
  [ScreenConstant.CALENDAR_PICKER_SCREEN]: { params: { selected: '2024-03-05 09:30' }, sees: '03/31/2024' },

  // A group's pages
  [ScreenConstant.CHAT_OPTION_SCREEN]: { params: { groupId }, sees: 'Block' },
  [ScreenConstant.CHAT_MEMBER_OPTION_SCREEN]: { params: { groupId, userId: personByKey('daniel').id }, sees: 'Call' },
  [ScreenConstant.MEMBER_LIST_SCREEN]: { params: { groupId }, sees: '2 member(s)' },
  [ScreenConstant.MEMBER_LIST_ISOLATION_SCREEN]: { params: { groupId }, sees: 'Flagged Members' },
  [ScreenConstant.ADD_MEMBER_TO_GROUP_SCREEN]: { params: { groupId }, sees: 'Add member to group' },
  [ScreenConstant.ADD_MEMBER_TO_GROUP_BY_QR_SCREEN]: { params: {}, sees: 'Chatroom QR' },
  [ScreenConstant.WORKING_TIME_SCREEN]: {
    params: {
      group: { id: groupId, settings: { has_check_working_time: true, working_times: [{ end_time: '17:35' }] } },
    },
    sees: '17:35',
  },
  [ScreenConstant.CHOOSE_TIME_ZONE_COUNTRY]: { params: { country_code: 'VN' }, sees: /GMT \+7/ },
  [ScreenConstant.ADD_CONSULTANT]: { params: { initMembersData: [personByKey('daniel').id] }, sees: /^Selected/ },
  [ScreenConstant.CUSTOMER_GROUP_FOLDER_EXPIRED_SCREEN]: { params: {}, sees: 'This chat is not available now' },
  [ScreenConstant.CREATE_MEMO_SCREEN]: { params: {}, sees: 'recipe' },

  // Groups, folders and open chats
  [ScreenConstant.CREATE_GROUP_SCREEN]: { params: { userId: personByKey('daniel').id }, sees: 'Delete Daniel Okafor' },
  [ScreenConstant.CREATE_FOLDER]: { params: { screenType: 'CREATE' }, sees: 'Add Folder' },
  [ScreenConstant.OPEN_CHAT_TAB_SCREEN]: { params: {}, sees: 'Seeds, cuttings and advice on possums.' },
  [ScreenConstant.OPEN_CHAT_LIST_SCREEN]: { params: {}, sees: 'My communities' },
  [ScreenConstant.OVERVIEW_OPEN_CHAT]: {
    params: { groupId },
    sees: 'Only the default profile can join this chat room.',
  },
  [ScreenConstant.CONFIRM_PASSWORD_OPEN_GROUP_SCREEN]: {
    params: { groupId, menu: emma.id },
    sees: 'Password Confirmation',
  },
  [ScreenConstant.SEARCH_OPEN_CHAT_GROUP_SCREEN]: { params: { topicSearch: 'LOVE' }, sees: 'Table for Two' },
  [ScreenConstant.SEARCH_OPEN_CHAT_FILTER_SCREEN]: { params: {}, sees: 'Search Help' },

  // The forms of open chats
  [ScreenConstant.CREATE_OPEN_GROUP_SCREEN]: { params: {}, sees: 'Default Profile' },
  [ScreenConstant.SETTING_OPEN_CHAT_SCREEN]: { params: { groupId }, sees: 'Set Entry Password' },
  [ScreenConstant.SETTING_PASSWORD_OPEN_CHAT_SCREEN]: { params: { groupId }, sees: 'Set Password' },
  [ScreenConstant.ANONYMOUS_PROFILE_SCREEN]: { params: {}, sees: 'Default Anon.' },
  [ScreenConstant.CREATE_ANONYMOUS_PROFILE_SCREEN]: { params: {}, sees: 'Change picture' },
  [ScreenConstant.ANONYMOUS_PROFILE_DEFAULT_SECREEN]: { params: { profile: { id: 'owl', name: 'Owl' } }, sees: '3/30' },

  // Planner
  [ScreenConstant.VERERIZI_TASK_STATUS_SCREEN]: {
    params: { event: { id: 'task', creator: { id: emma.id }, status: {}, statuses: [] } },
    sees: 'Doing',
  },
  [ScreenConstant.TASK_LIST_STATUS_SCREEN]: { params: { userId: emma.id }, sees: 'Add New Status (2)' },
  [ScreenConstant.CREATE_TASK_LIST_STATUS_SCREEN]: { params: {}, sees: 'Add status' },

  // Account
  [ScreenConstant.ON_BOARDING]: { params: { page: 0 }, sees: /Auto-translate/ },
  [ScreenConstant.LOGIN]: { params: {}, sees: 'Find Password' },
  [ScreenConstant.REGISTER]: { params: { phoneCode: '+61', phoneNumber: '491570110' }, sees: 'Full Name' },
  [ScreenConstant.FORGOT_PWD]: {
    params: { phoneCode: '+61', phoneNumber: '491570006' },
    sees: 'Send Verification Code',
  },
  [ScreenConstant.RESET_PWD]: { params: { data: { token: 'for-a-new-password' } }, sees: 'Confirm new password...' },
  [ScreenConstant.VERIFY_OTP]: {
    params: { type: VerifyCodeType.REGISTER, payload: { phone } },
    sees: '(+61) 491-570-006',
  },
  [ScreenConstant.VERIFY_NEW_OTP_SCREEN]: {
    params: { type: VerifyCodeType.REGISTER, target: 'emma@example.com', payload: { verify_code: 'proof' } },
    sees: 'emma@example.com',
  },
  [ScreenConstant.CHANGE_PASSWORD]: { params: {}, sees: 'Old Password' },
  [ScreenConstant.CHANGE_PHONE_NUMBER]: { params: {}, sees: 'New phone number' },
  [ScreenConstant.CHANGE_EMAIL_SCREEN]: { params: { isChangeEmail: true }, sees: 'Change email' },
  [ScreenConstant.DELETE_ACCOUNT]: { params: {}, sees: 'I have read and agree to the above terms' },
  [ScreenConstant.DELETE_ACCOUNT_REASON]: {
    params: { uid: emma.id, data: { delete_execute_days: 30 } },
    sees: /deleted after 30 days/,
  },
  [ScreenConstant.CHOOSE_NATION_SCREEN]: { params: {}, sees: 'Current Local Time' },
  [ScreenConstant.SETTING]: { params: {}, sees: 'Sign Out' },
  [ScreenConstant.LOGIN_AND_SECURE]: { params: {}, sees: 'Change Login Password' },
  [ScreenConstant.SETTING_LANGUAGE]: { params: { isFromLogin: false }, sees: 'Tiếng Việt' },
  [ScreenConstant.SETTING_NOTIFICATION]: { params: {}, sees: 'Preview message content' },
  [ScreenConstant.PRIVACY_SETTING_SCREEN]: { params: {}, sees: 'Show Birthday' },
  [ScreenConstant.EDIT_USER_INFO]: { params: {}, sees: '(+61) 491-570-006' },
  [ScreenConstant.REFERRAL_CODE_SCREEN]: { params: {}, sees: 'Did a friend give you a “referral code” ?' },
  [ScreenConstant.INTRODUCTION]: { params: {}, sees: 'This is the latest version.' },
  [ScreenConstant.GROUP_TRANSLATE_SETTING_SCREEN]: { params: { groupId }, sees: 'Apply Translation Settings' },
  [ScreenConstant.USER_SETTING_TRANSLATOR_LANGUAGE_SCREEN]: { params: { language: 'ko' }, sees: '한국어' },
  [ScreenConstant.USER_TRANSLATOR_LANGUAGE_LIST_SCREEN]: {
    params: { targetLanguage: 'ko' },
    sees: 'Language to translate',
  },

  // Addresses
  [ScreenConstant.CHOOSE_COUNTRY]: { params: { code: 'AU' }, sees: /^Australia.*\+61/ },

  // Chats
  [ScreenConstant.CHAT_TAB_SCREEN]: { params: { scrollToTop: true }, sees: 'Captains bring the oranges.' },
  [ScreenConstant.CHAT]: { params: { groupId }, sees: 'Do captains bring the oranges?' },
  [ScreenConstant.CHAT_SEARCH_MESSAGE]: { params: { groupId }, sees: 'Search messages' },
  [ScreenConstant.BOOK_MARK_SCREEN]: { params: { groupId }, sees: 'My Bookmarks' },
  [ScreenConstant.SETTING_FONT_SIZE_SCREEN]: { params: {}, sees: 'Perfect, see you there!' },

  // Sharing
  [ScreenConstant.SHARE_MESSAGE_SCREEN]: {
    params: { link: 'https://example.com/picnic' },
    sees: 'https://example.com/picnic',
  },

  // Posts and votes
  [ScreenConstant.EVENT_LIST_SCREEN]: { params: { groupId }, sees: 'No posts yet' },
  [ScreenConstant.EVENT_SEARCH_SCREEN]: { params: { groupId }, sees: 'Search posts' },
  [ScreenConstant.EVENT_DETAIL_SCREEN]: { params: { eventId: 'post-coburg' }, sees: 'I did mean it.' },
  [ScreenConstant.CREATE_EVENT_SCREEN]: { params: { groupId, content: 'Bring oranges' }, sees: 'General' },
  [ScreenConstant.POST_LIKER_LIST_SCREEN]: { params: { liker: [{ id: 'noor', name: 'Noor' }] }, sees: 'Noor' },
  [ScreenConstant.CATEGORIES_LIST_SCREEN]: { params: { groupId }, sees: 'Edit: General' },
  [ScreenConstant.CREATE_EVENT_CATEGORY_SCREEN]: { params: { groupId }, sees: 'Create new category' },
  [ScreenConstant.VOTE_LIST_SCREEN]: { params: { groupId }, sees: 'Create a vote now' },
  [ScreenConstant.VOTE_DETAIL_SCREEN]: { params: { groupId, voteId: 'vote-dinner' }, sees: 'The dumpling house' },
  [ScreenConstant.VOTER_LIST_SCREEN]: {
    params: { groupId, title: 'Voters', voters: [personByKey('daniel')] },
    sees: 'Daniel Okafor',
  },
  [ScreenConstant.CREATE_VOTE_SCREEN]: {
    params: { groupId, voteId: 'vote-dinner', actionType: 'COPY' },
    sees: 'Vote 2',
  },
  [ScreenConstant.VIEW_VOTING_ACTIVITY_SCREEN]: {
    params: { groupId, eventId: 'vote-dinner' },
    sees: '1. The dumpling house',
  },

  // Friends
  [ScreenConstant.FRIEND_SEARCH_SCREEN]: { params: {}, sees: 'Message: Daniel Okafor' },

  // Wallet
  [ScreenConstant.CLIENT_PINCODE_SETUP_SCREEN]: {
    params: { screenType: PinCodeSetupType.TYPE_SETUP },
    sees: 'Enter a new PIN code',
  },
  [ScreenConstant.CLIENT_PINCODE_FORGET_VERIFY_SCREEN]: {
    params: { screenType: PinCodeSetupType.TYPE_FORGET },
    sees: 'Find PIN Code',
  },

  // Notifications, support, QR codes and contacts
  [ScreenConstant.NOTIFICATIONS_SCREEN]: { params: {}, sees: 'Knock, knock!' },
  [ScreenConstant.SUPPORT_CENTER]: { params: {}, sees: 'Frequently Asked Questions' },
  [ScreenConstant.SUPPORT_REQUEST_LIST]: { params: {}, sees: 'Moving to a new phone' },
  [ScreenConstant.SCAN_QRCODE_SCREEN]: { params: {}, sees: 'Move camera to scan QR Code' },
  [ScreenConstant.SHARE_MESSAGE_TO_CONTACT]: { params: {}, sees: 'Grandma Rose' },
  [ScreenConstant.SEND_BUSINESS_CARD_SCREEN]: { params: { submitContact() {} }, sees: 'Grandma Rose' },
  [ScreenConstant.SEND_PROFILE_FRIEND_SCREEN]: { params: { submitContact() {} }, sees: 'Send Friend Profile' },
};
