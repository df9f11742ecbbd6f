/*
 * Who gets what. Sul has written and posted things, owns a shop, a business card and a group, and is a member of another
 * one. The others are
 *
 * - `friend`: a friend of Sul's, in both groups, with whom Sul shares planner items;
 * - `stranger`: somebody with an account;
 * - `blocked`: the same as the friend, until Sul blocked them;
 * - `blocker`: the same as the friend, until they blocked Sul;
 * - `removed`: was removed from both groups;
 * - `isolated`: is isolated in both groups;
 * - `guest`: has no account.
 */
export const circle = ['friend', 'stranger', 'blocked', 'blocker', 'removed', 'isolated', 'guest'] as const;
export type Viewer = (typeof circle)[number];

const everybody = 'friend stranger blocked blocker removed isolated guest';
const accounts = 'friend stranger blocked blocker removed isolated';
const notBlocked = 'friend stranger blocker removed isolated';
const unblocked = 'friend stranger removed isolated';
const unblockedOrGuest = 'friend stranger removed isolated guest';
const inGroup = 'friend blocked blocker isolated';
const speaking = 'friend blocked blocker';

/** By route, or by the name of a situation in the test: things, and who gets them. */
type Table = Record<string, Record<string, string>>;

/** Who reads what of Sul. */
export const reads: Table = {
  'social/account/profile': { 'name words': everybody, 'phone birthday': 'friend' },
  'social/account/create-visitor-message': { 'name words': notBlocked },
  'social/account/list-visitor-message': { 'name words': accounts },
  'social/account/list-view-log': { name: accounts },
  'social/account/sync/contact': { 'name phone': notBlocked },
  'social/friend/friend-and-request-list': { 'name words': 'friend blocker', 'phone birthday': 'friend' },
  'social/friend/list': { 'name phone birthday words': 'friend' },
  'social/friend/list/blocking': { 'name words': 'blocker' },
  'social/friend/list/follower': { 'name words': accounts, 'phone birthday': 'friend' },
  'social/friend/list/following': { 'name words': accounts, 'phone birthday': 'friend' },
  'social/friend/list/suggestion': { 'name phone': 'friend' },
  'social/friend/request': { 'name words': unblocked, 'phone birthday': 'friend' },
  'social/friend/delete': { 'name words': 'friend' },
  'social/friend/block': { 'name words': accounts },
  'social/friend/unblock': { 'name words': accounts, 'phone birthday': 'friend' },
  'social/friend/update': { 'name words': accounts, 'phone birthday': 'friend' },
  'social/friend/search/phone': { 'name words': notBlocked, 'phone birthday': 'friend' },
  'social/friend/search': { 'name place words': unblocked, 'phone birthday': 'friend' },
  'social/friend/search-on-map': { 'name place words': unblocked, 'phone birthday': 'friend' },
  'social/calendar/event/list-by-date-v2': { 'name words pictures': 'friend' },
  'social/calendar/event/search': { name: speaking },
  'social/calendar/event/suggestion': { name: speaking },
  'social/calendar/event/detail': { 'name words pictures': 'friend' },
  'social/map/image/get-near': { pictures: unblockedOrGuest },
  'social/map/image/like': { pictures: unblocked },
  'social/map/post/get-comments': { 'name words': unblockedOrGuest },
  'social/map/post/list': { 'name words pictures': unblockedOrGuest },
  'social/map/post/detail': { 'name words pictures': unblockedOrGuest },
  'social/map/post/like': { 'name words pictures': unblocked },
  'social/map/post/liked-users': { name: unblockedOrGuest },
  'social/map/media/info': { 'name pictures': unblockedOrGuest },
  'social/map/business/medias': { pictures: unblockedOrGuest },
  'social/account/business-card/public': { 'name pictures': everybody },
  'social/account/business-card/detail': { 'name pictures': everybody },
  'social/account/business-card/by-location': { 'name pictures': everybody },
  'social/account/business-card/search-on-map': { pictures: everybody },
  'social/account/business-card/get-addresses-of-card': { 'name pictures': everybody },
  'profile/account/profile': { 'name words': everybody, 'phone birthday': 'friend' },
  'profile/account/block': { 'name words': accounts },
  'profile/account/unblock': { 'name words': accounts, 'phone birthday': 'friend' },
  'profile/account/block-list': { 'name words': 'blocker' },
  'profile/account/search-by-phone': { 'name words': notBlocked, 'phone birthday': 'friend' },
  'profile/follow-user/followers': { 'name words': accounts, 'phone birthday': 'friend' },
  'profile/follow-user/followings': { 'name words': accounts, 'phone birthday': 'friend' },
  'chat/group/list': { 'name words': accounts, 'phone birthday': 'friend' },
  'chat/group/detail': { 'name words': inGroup },
  'chat/group/detail-public': { 'name words': inGroup },
  'chat/group/reopen': { 'name words': inGroup },
  'chat/member/update-mute-setting': { 'name words': inGroup },
  'chat/member/update-translate-setting': { 'name words': inGroup },
  'chat/message/list': { 'name words': inGroup },
  'chat/message/react': { 'name words': inGroup },
  'chat/bookmark/create': { 'name words': inGroup },
  'chat/album/get-all-album': { pictures: inGroup },
  'chat/album/get-images': { pictures: inGroup },
  'chat/album/add-images': { pictures: speaking },
  'chat/album/delete-images': { pictures: inGroup },
  'chat/event/list': { 'name words pictures': inGroup },
  'chat/event/detail': { 'name words pictures': inGroup },
  'chat/event/seen': { 'name words pictures': inGroup },
  'chat/event/like': { 'name words pictures': speaking },
  'chat/event/unlike': { 'name words pictures': inGroup },
  'chat/event/create-comment': { 'name words pictures': speaking },
  'chat/event/category/list': { words: inGroup },
  'chat/poll/list': { 'name words pictures': inGroup },
  'chat/poll/detail': { 'name words pictures': inGroup },
  'chat/poll/vote': { 'name words pictures': speaking },
  'chat/poll/option/add': { 'words pictures': speaking },
  'chat/poll/activity/members-overview': { words: inGroup },
  'chat/poll/activity/members-vote': { words: inGroup },
  'chat/poll/activity/members-not-vote': { name: inGroup },
  'chat/group/group-on-map': { name: everybody },
  'chat/group/popular-open-chat': { name: everybody },
  'chat/group/detail-calendar': { 'name words': inGroup },
  'noti/message/get': { name: speaking },
  'socket/GroupMemberInfo': { name: inGroup },
  'business/client/announcement/detail': { words: everybody },
  'business/client/review/business-review-list': { name: everybody },
  'business/client/review/product-review-list': { name: everybody },
  'business/client/review/v2/user-reviews': { name: everybody },
  'business/client/news-feed/v2': { name: everybody },
  'contacting Sul about a business card': { 'name words': notBlocked },
  'reopening that chat': { 'name words': notBlocked },
  'renaming that chat': { 'name words': notBlocked },
  'inviting Sul to a planner item': { name: 'friend' },
  'changing a planner item of which Sul is a guest': { name: speaking },
  'putting Sul on a shop’s staff': { name: notBlocked, phone: 'friend' },
  'inviting Sul to a group': { name: notBlocked },
  'looking at Sul’s open room': { name: everybody },
  'joining Sul’s open room': { name: accounts },
  'reading Sul’s profile where a friend has sent it': {
    name: 'friend blocked blocker removed isolated',
    'phone birthday': 'friend',
  },
};

/** Who reaches Sul: `told` by an event on the socket, `pushed` by a notification. */
export const reaches: Table = {
  'social/friend/request': { 'told pushed': 'stranger removed isolated' },
  'social/friend/delete': { told: 'friend' },
  'social/friend/block': { told: notBlocked },
  'social/friend/follow': { told: notBlocked },
  'social/friend/unfollow': { told: notBlocked },
  'social/friend/knock': { 'told pushed': notBlocked },
  'social/map/post/create-v2': { 'told pushed': 'friend' },
  'social/map/post/comment': { 'told pushed': unblocked },
  'social/map/post/like': { 'told pushed': unblocked },
  'profile/follow-user/follow': { told: notBlocked },
  'profile/follow-user/unfollow': { told: notBlocked },
  'profile/account/block': { told: notBlocked },
  'chat/member/add': { told: speaking },
  'chat/member/leave': { told: inGroup },
  'chat/member/update-profile': { told: inGroup },
  'chat/message/send': { told: inGroup, pushed: 'friend blocker isolated' },
  'chat/message/react': { told: inGroup },
  'chat/message/pin': { told: speaking },
  'chat/message/seen': { told: inGroup },
  'chat/message/received': { told: inGroup },
  'chat/event/create': { told: speaking, pushed: 'friend blocker' },
  'chat/poll/create': { told: speaking, pushed: 'friend blocker' },
  'chat/poll/vote': { told: speaking },
  'chat/poll/option/add': { told: speaking },
  'socket/GroupMemberAdd': { told: speaking },
  'order/order/create': { told: notBlocked },
  'writing to Sul': { 'told pushed': notBlocked },
  'editing what was written to Sul': { told: notBlocked },
  'a reaction in the chat with Sul': { told: notBlocked },
  'a pin in the chat with Sul': { told: notBlocked },
  'contacting Sul about a business card': { told: notBlocked },
  'writing to Sul’s shop': { 'told pushed': notBlocked },
  'renaming that chat': { told: notBlocked },
  'inviting somebody into that chat': { told: notBlocked },
  'answering Sul under somebody else’s post': { 'told pushed': notBlocked },
  'inviting Sul to a planner item': { 'told pushed': 'friend' },
  'changing a planner item of which Sul is a guest': { told: 'friend' },
  'writing in the chat of such an item': { 'told pushed': 'friend' },
  'inviting Sul to a group': { told: notBlocked },
  'joining Sul’s open room': { told: accounts },
  'writing in somebody else’s group': { told: speaking, pushed: 'friend blocker' },
  'editing an old message in somebody else’s group': { told: speaking },
  'a pin in somebody else’s group': { told: speaking },
};

/**
 * What a friend still reads once Sul has deleted the account: what was said and shared in chats. The name stands only
 * in a profile that was sent.
 */
export const remains: Table = {
  'chat/group/list': { 'name words': 'friend' },
  'reopening that chat': { words: 'friend' },
  'renaming that chat': { words: 'friend' },
  'chat/message/list': { words: 'friend' },
  'chat/message/react': { words: 'friend' },
  'chat/bookmark/create': { words: 'friend' },
  'chat/album/get-all-album': { pictures: 'friend' },
  'chat/album/get-images': { pictures: 'friend' },
  'chat/album/add-images': { pictures: 'friend' },
  'chat/album/delete-images': { pictures: 'friend' },
  'chat/event/list': { 'words pictures': 'friend' },
  'chat/event/detail': { 'words pictures': 'friend' },
  'chat/event/seen': { 'words pictures': 'friend' },
  'chat/event/like': { 'words pictures': 'friend' },
  'chat/event/unlike': { 'words pictures': 'friend' },
  'chat/event/create-comment': { 'words pictures': 'friend' },
  'chat/event/category/list': { words: 'friend' },
  'chat/poll/list': { 'words pictures': 'friend' },
  'chat/poll/detail': { 'words pictures': 'friend' },
  'chat/poll/vote': { 'words pictures': 'friend' },
  'chat/poll/option/add': { 'words pictures': 'friend' },
  'chat/poll/activity/members-overview': { words: 'friend' },
  'chat/poll/activity/members-vote': { words: 'friend' },
  'reading Sul’s profile where a friend has sent it': { name: 'friend' },
};
