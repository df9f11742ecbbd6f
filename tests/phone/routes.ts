import { PinCodeSetupType } from '@/core/navigation/pinCodeSetupType';
import type { RouteParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { VerifyCodeType } from '@/features/account/constants/accountTypes';
import { FAVOURITE } from '@server/seed/mapPosts';
import { personByKey } from '@server/seed/people';
import { BUILT_FOR } from './buildBundle';
import type { Name } from './screen';

const emma = personByKey('emma');
const groupId = [emma.id, personByKey('daniel').id].sort().join('&');
const phone = `+${emma.phone}`;

type Rows = { [Route in keyof RouteParams]: { params: RouteParams[Route]; sees: Name } };

/**
 * Every route and tab, as Emma opens it. `sees` is a text or label that only this screen shows: best one that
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

  // The map
  [ScreenConstant.MAP_NEAR_BY_SCREEN]: { params: {}, sees: 'Real estate' },

  // Albums and places
  [ScreenConstant.ALBUM_DETAIL]: { params: { groupId, albumId: 'album-away' }, sees: 'Away weekend' },
  [ScreenConstant.ALBUM_LIST_SCREEN]: { params: { groupId }, sees: 'Create New Album' },
  [ScreenConstant.PENDING_ALBUM_LIST_SCREEN]: { params: { groupId, albumId: 'album-away' }, sees: 'Upload List' },
  [ScreenConstant.GROUP_MEDIA_FILES_SCREEN]: { params: { groupId, tabIndex: 3 }, sees: 'Add Album' },
  [ScreenConstant.MAP_PICKER]: {
    params: {
      callback: () => {},
      isEditUserAddress: true,
      titleMapSelected: 'Picnic',
      location: { latitude: -37.76, longitude: 144.96, name: 'Under the oak' },
    },
    sees: 'Under the oak',
  },
  [ScreenConstant.MAP_SEARCH_AUTO_COMPLETE_SCREEN]: { params: { onPlaceSelected: () => {} }, sees: 'Search address' },
  [ScreenConstant.SEND_LOCATION_SCREEN]: { params: { submitLocation: () => {} }, sees: /location/ },

  // Posts on the map
  [ScreenConstant.CREATE_MAP_POST_SCREEN]: { params: {}, sees: 'New post' },
  [ScreenConstant.MAP_POST_DETAIL_SCREEN]: { params: { postId: FAVOURITE }, sees: /벚나무/ },
  [ScreenConstant.MAP_POST_USER_LIKED_LIST_SCREEN]: { params: { postId: FAVOURITE }, sees: '장예린' },

  // A person's pictures on the map
  [ScreenConstant.MY_ALBUM_DASHBOARD_SCREEN]: { params: {}, sees: 'Brunswick' },
  [ScreenConstant.MAP_ALBUM_DETAIL_SCREEN]: {
    params: { album: { name: 'Da Nang', images: [{ id: 'crab', file_data: { url: 'beach.svg' } }] } },
    sees: 'Da Nang',
  },
  [ScreenConstant.MAP_BUSINESS_IMAGE_LIST_SCREEN]: {
    params: { business: { id: 'shop-onda', name: '카페 온다' } },
    sees: '카페 온다',
  },
  [ScreenConstant.MAP_IMAGES_NEAR_BY_PERSONAL_SCREEN]: { params: {}, sees: 'Map album' },
  [ScreenConstant.MAP_POST_BY_PERSONAL_SCREEN]: { params: { userId: personByKey('linh').id }, sees: /Mỹ Khê/ },
  [ScreenConstant.MAP_SEARCH_NEAR_BY_SUGGESTION_SCREEN]: { params: { keyword: '온다' }, sees: /^카페 온다/ },
  [ScreenConstant.MAP_EVENT_DETAIL_SCREEN]: { params: { eventId: 'spring-on-your-street' }, sees: 'Event details' },
  [ScreenConstant.MAP_MEDIA_INFO_SCREEN]: { params: { fileId: 'gone' }, sees: 'This isn’t there any more.' },

  // The shop that people show, and what they have bought
  [ScreenConstant.ADVERTISE_SHOPPING_MALL_SETTING_SCREEN]: {
    params: { screenType: 'PROFILE' },
    sees: 'Show my shop on profile',
  },
  [ScreenConstant.MY_BUSINESS_LIST_SELECTOR_SCREEN]: { params: { callback() {} }, sees: 'Merri Cycles' },
  [ScreenConstant.TOVIK_ORDER_HISTORY_SCREEN]: { params: {}, sees: /^Birthday cake/ },

  // Pictures and notes
  [ScreenConstant.PHOTO_PICKER]: { params: { maxSelection: 3, callback() {} }, sees: 'Select' },
  [ScreenConstant.PHOTO_CROP_SCREEN]: { params: { callback() {} }, sees: 'Portrait' },
  [ScreenConstant.SKETCH_NOTE_SCREEN]: { params: {}, sees: 'Eraser' },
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
  [ScreenConstant.CREATE_MEMO_SCREEN]: { params: {}, sees: 'Recipe' },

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
  [ScreenConstant.VERERIZI_TASK_MONTH_SCREEN]: { params: {}, sees: 'Paint the clubrooms' },
  [ScreenConstant.VERERIZI_SCREEN]: { params: { date: '2027-02-06' }, sees: 'Lunar: Jan 1' },
  [ScreenConstant.VERERIZI_HOLIDAY_SETTING_SCREEN]: { params: {}, sees: 'Vietnam' },
  [ScreenConstant.VERERIZI_HOLIDAY_DETAIL_SCREEN]: {
    params: { holiday: { holiday_name: 'Lantern Day' }, dateSelected: '2027-02-20' },
    sees: '02/20/2027',
  },
  [ScreenConstant.CREATE_NEW_TASK_VERERIZI_SCREEN]: { params: { name: 'Pack the hamper' }, sees: '15/200' },
  [ScreenConstant.TASK_DETAIL_VERERIZI_SCREEN]: { params: { eventId: 'forgotten' }, sees: 'Details' },
  [ScreenConstant.VERERIZI_REPEAT_SETTING_SCREEN]: {
    params: { data: { repeat_type: 'EVERY_YEAR', repeat_option: 'REPEAT_YEAR_OPTION_3', repeat_month: [4] } },
    sees: '4 month',
  },
  [ScreenConstant.ADD_MEMBER_TO_VERERIZI_SCREEN]: { params: {}, sees: 'Search members' },
  [ScreenConstant.VERERIZI_TASK_EDIT_PRIORITY_SCREEN]: { params: {}, sees: 'Edit priority color' },
  [ScreenConstant.VERERIZI_TASK_STATUS_SCREEN]: {
    params: { event: { id: 'task', creator: { id: emma.id }, status: {}, statuses: [] } },
    sees: 'Doing',
  },
  [ScreenConstant.TASK_LIST_STATUS_SCREEN]: { params: { userId: emma.id }, sees: 'Add New Status (2)' },
  [ScreenConstant.CREATE_TASK_LIST_STATUS_SCREEN]: { params: {}, sees: 'Add status' },

  // Account
  [ScreenConstant.ON_BOARDING]: { params: { page: 0 }, sees: /Auto-translate/ },
  [ScreenConstant.LOGIN]: { params: {}, sees: 'Forgot Password' },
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
  [ScreenConstant.REFERRAL_CODE_SCREEN]: { params: {}, sees: 'Did a friend give you a referral code?' },
  [ScreenConstant.INTRODUCTION]: { params: {}, sees: 'This is the latest version.' },
  [ScreenConstant.GROUP_TRANSLATE_SETTING_SCREEN]: { params: { groupId }, sees: 'Apply Translation Settings' },
  [ScreenConstant.USER_SETTING_TRANSLATOR_LANGUAGE_SCREEN]: { params: { language: 'ko' }, sees: '한국어' },
  [ScreenConstant.USER_TRANSLATOR_LANGUAGE_LIST_SCREEN]: {
    params: { targetLanguage: 'ko' },
    sees: 'Language to translate',
  },

  // Business cards and bank accounts
  [ScreenConstant.BUSINESS_CARD_LIST_SCREEN]: { params: {}, sees: 'Clarke Physio' },
  [ScreenConstant.BUSINESS_CARD_DETAIL_SCREEN]: { params: { id: 'card-onda' }, sees: '카페 온다' },
  [ScreenConstant.CREATE_BUSINESS_CARD_SCREEN]: { params: { id: 'card-rovers' }, sees: 'Edit business card' },
  [ScreenConstant.CHOOSE_ACCOUNT_SETTLEMENT_SCREEN]: { params: {}, sees: 'Emma J Clarke' },
  [ScreenConstant.ACCOUNT_SETTLEMENT_SCREEN]: {
    params: { settlementAccount: { id: 'account-1', bank: { id: 'bank-8', name: 'Piggy bank' } } },
    sees: 'Piggy bank',
  },

  // Addresses
  [ScreenConstant.CHOOSE_ADDRESS_SCREEN]: { params: {}, sees: 'Address (2/5)' },
  [ScreenConstant.CREATE_USER_ADDRESS_SCREEN]: {
    params: { initialAddress: { id: 'home', name: 'Wattle Street', note: { needPassCode: true } } },
    sees: 'Wattle Street',
  },
  [ScreenConstant.CHOOSE_DISTRICT]: { params: { country: 'VN' }, sees: 'Hà Nội' },
  [ScreenConstant.SELECT_ADDRESS]: { params: {}, sees: 'Gyeonggi-do' },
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
  [ScreenConstant.POST_LIKER_LIST_SCREEN]: { params: { groupId, liker: [{ id: 'noor', name: 'Noor' }] }, sees: 'Noor' },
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

  // Search
  [ScreenConstant.COMBINE_SEARCH_SCREEN]: { params: {}, sees: 'Search' },
  [ScreenConstant.CONTACT_SCREEN]: { params: {}, sees: 'Search by name or phone number' },
  [ScreenConstant.ADD_MEMBER_FROM_CONTACT]: { params: {}, sees: 'Search by name or phone number' },
  [ScreenConstant.SEARCH_FRIEND_SCREEN]: { params: {}, sees: 'People nearby' },
  [ScreenConstant.FIND_MEMBER_NEAR_ME_SCREEN]: { params: {}, sees: '이서준' },
  [ScreenConstant.FILTER_SEARCHING_FRIEND_SCREEN]: {
    params: { filter: { DISTANCE: 5 }, callback() {} },
    sees: '5 km',
  },

  // Friends
  [ScreenConstant.PROFILE_SCREEN]: { params: { userId: personByKey('tuan').id }, sees: 'Add friend' },
  [ScreenConstant.PROFILE_SCREEN2]: { params: { userId: personByKey('daniel').id }, sees: 'United States' },
  [ScreenConstant.FOLLOW_SCREEN]: { params: { screenTab: 1 }, sees: 'Unfollow: 김민지' },
  [ScreenConstant.VISITOR_MESSAGES_SCREEN]: { params: { userId: emma.id }, sees: 'Guestbook' },
  [ScreenConstant.PROFILE_VISITOR_RECENTLY_SCREEN]: { params: {}, sees: 'Recent visitors' },
  [ScreenConstant.MUTUAL_FRIEND_LIST]: { params: { userId: personByKey('daniel').id }, sees: 'Mutual friends' },
  [ScreenConstant.FRIEND_SUGGESTION_SCREEN]: { params: {}, sees: 'Recommended friends' },
  [ScreenConstant.FRIEND_BIRTHDAY_LIST_SCREEN]: {
    params: { totalCount: 1, birthdayFriends: [{ id: 'bo', user: { id: 'bo', name: 'Bo Peep' } }] },
    sees: 'Bo Peep',
  },
  [ScreenConstant.MY_REFERRAL_CODE_SCREEN]: { params: {}, sees: 'Invite friends' },
  [ScreenConstant.FRIEND_LIST_BY_TYPE_BLOCKED_SCREEN]: { params: {}, sees: 'Blocked list' },
  [ScreenConstant.FRIEND_LIST_BY_TYPE_RECEIVER_SCREEN]: { params: {}, sees: 'Received invites' },
  [ScreenConstant.FRIEND_LIST_REQUEST_SCREEN]: { params: {}, sees: 'Sent invites' },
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

  // The wallet
  [ScreenConstant.WALLET_MANAGER_SCREEN]: { params: {}, sees: 'Recharge V points' },
  [ScreenConstant.WALLET_TOKEN_TRANSACTION_DETAIL_SCREEN]: {
    params: { transaction: { id: 'order-4711', action: 'ADD', transaction_type: 'PURCHASE', token_amount: 500 } },
    sees: 'order-4711',
  },
  [ScreenConstant.WALLET_TOP_UP_SCREEN]: { params: { isFromClientWallet: true }, sees: '$ 50' },
};
