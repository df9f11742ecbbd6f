/*
 * Sets up a caller who owns or takes part in one of everything, and returns a function that gives
 * a request body for a route's address. Most bodies come from one shared set of fields, which
 * grows during the setup as ids become known, so the order of the steps matters. A list of
 * patterns replaces some of these fields for particular routes, and routes of shops are handed to
 * the bodies from openShop. The exported pattern names the routes for which no body is expected to
 * work.
 */
import { ListProductIds } from '@/features/wallet/constants/products';
import { becomeFriendsAtOnce } from '../features/friends';
import { mapEvents } from '../features/mapEvents';
import { findPerson } from '../features/people';
import { createPassword, sha256 } from '../kernel/accounts';
import type { Body } from '../kernel/reading';
import { demoPassword } from '../seed/demo';
import type { RunningServer } from '../start';
import type { Crew } from './device';
import { openShop } from './goodShopBodies';

/** Routes that need an earlier step of their flow, or something that this back-end doesn't have. */
export const alwaysRefused = new RegExp(
  [
    '^auth/(?!password|pincode).*/validate$',
    '^auth/(password|pincode)/forgot/validate$',
    '^auth/(login-with-tovik|token/refresh|verify-otp|pincode/setup|account/delete|account/add-delete-reason)$',
    '^social/sticker/receive$',
    '^profile/account/profile/anonymous-update$',
    '^socket/GroupRequestBusinessSupport$',
  ].join('|'),
);

/** Gives a caller one of everything, and a request for each route that the route accepts. */
export async function makeGoodBodies(server: RunningServer, crew: Crew) {
  // They register at the same time, but Promise.all keeps the order of the numbers. The caller
  // therefore has +821055550001 and the friend +821055550002, which the fields below rely on.
  const people = await Promise.all([1, 2, 3, 4, 5].map(n => crew.newcomer('Noor', `+82105555000${n}`)));
  const [caller, friend, stranger, asking, asked] = [people[0]!, people[1]!, people[2]!, people[3]!, people[4]!];
  becomeFriendsAtOnce(server.backend, caller.uid, friend.uid);
  // One request is left open in each direction: the caller can accept or reject the one from
  // asking, and cancel the one to asked.
  await asking.call('social/friend/request', { uid: caller.uid });
  await caller.call('social/friend/request', { uid: asked.uid });
  await friend.call('social/account/setting/update', { accept_knock_notification: true });

  // The same pin serves as the old and the new one, so a route that changes it leaves it valid for
  // the routes tried afterwards.
  const pin = sha256('246810');
  // Has to be made with the caller's own salt, as at sign-in. It is also the new password, so
  // changing it changes nothing for later requests.
  const password = createPassword(demoPassword, findPerson(server.backend.db, caller.uid)!.salt);
  const at = { latitude: 37.5, longitude: 127 };
  const file = { url: 'a.png', created_at: '2026-01-01', ...at };
  /** A good value for each field, by its name. Routes ignore the fields that they don't know. */
  const fields: Body = {
    ...at,
    place_id: '0',
    card_id: 'card-1',
    name: 'Noor',
    account: '+821055550001',
    target: '+821055550001',
    phone: '+821055550002',
    email: 'noor@example.com',
    password,
    new_password: password,
    pincode: pin,
    old_pincode: pin,
    new_pincode: pin,
    action: 1,
    uid: friend.uid,
    user_id: friend.uid,
    to_user_id: caller.uid,
    profile_owner_user_id: friend.uid,
    refer_code: findPerson(server.backend.db, friend.uid)!.refer_code,
    country: 'en',
    target_language: 'en',
    contacts: [{ phone: '+821055550002', name: 'Noor' }],
    genders: [0],
    relationship: 'FAMILY_COMPANY',
    did: 'device',
    pid: 'push token',
    group_type: 'OPEN_CHAT',
    members: [friend.uid],
    settings: { password: '' },
    info: {
      allow_anonymous_account: true,
      topic: 'Food',
      description: 'Soup',
      origin_location: { coordinates: [127, 37.5] },
    },
    type: 'TEXT',
    content: 'Hello',
    mentions: [friend.uid],
    reaction_type: '👍',
    mute: 'FOREVER',
    is_lock: true,
    suggestions: ['Hello'],
    assignee: friend.uid,
    images: [file],
    medias: [file],
    image_ids: ['image'],
    privacy_settings: [100],
    privacy_settings_filters: [100],
    map_event_id: mapEvents('en')[0]!.id,
    business_id: 'shop-onda',
    from_date: '2026-01-01',
    to_date: '2026-01-02',
    start_date: '2026-01-01',
    end_date: '2026-01-02',
    check_list: [{ title: 'Bread' }],
    watchers: [friend.uid],
    statuses: [{ name: 'Later', color: '#000000' }],
  };
  // Spreads the fields at the time of the call, so each step also sends the ids that earlier steps
  // have added.
  const create = (address: string, body: Body = {}) => caller.call(address, { ...fields, ...body });

  await create('auth/pincode/setup');
  // The group type in the fields makes this an open chat. The default group further down asks for
  // a normal one instead.
  const openChat = await create('chat/group/create');
  // Belongs to the stranger, so that the caller has an open chat to join without being in it
  // already.
  const othersChat = await stranger.call('chat/group/create', {
    group_type: 'OPEN_CHAT',
    name: 'Plaza',
    info: { allow_anonymous_account: true },
  });
  const group_id = (await create('chat/group/create', { group_type: 'NORMAL' })).id;
  // From here on, requests name this group unless they say otherwise, which the message, bookmark
  // and album below depend on.
  Object.assign(fields, { group_id, gid: group_id, pins: [{ group_id, position: 0 }] });
  const content = { message: 'Hello' };
  // A chat message takes an object as its content, while the shared field holds a plain string for
  // other routes. The bookmark that follows needs this message's id.
  fields.message_id = (await create('chat/message/send', { content })).message_id;
  fields.bookmark_id = (await create('chat/bookmark/create')).id;
  fields.album_id = (await create('chat/album/create')).album.id;
  const mapPost = (await create('social/map/post/create-v2')).post;
  // Must come before the comment, which finds its post through the shared post_id. The image is
  // the first file that the post was given.
  Object.assign(fields, { post_id: mapPost.id, image_id: mapPost.files[0].id });
  const mapComment = (await create('social/map/post/comment', { content: 'Hello' })).comment;
  const event = await create('social/calendar/event/create');
  Object.assign(fields, { event_id: event.id, status_id: event.status.id });
  // The friend invites the caller here, because accepting as a watcher needs an event of somebody
  // else.
  const invitation = await friend.call('social/calendar/event/create', { watchers: [caller.uid] });
  const visit = await create('social/account/create-visitor-message');
  fields.visitor_message_id = visit.profile_status_overview.messages[0].id;
  const folder = await create('chat/group-folder/create');
  // The stranger opens this chat in the caller's folder, which gives the caller a customer chat to
  // finish.
  const customerChat = await stranger.call('chat/group/create', { group_type: 'SUPPORT_FOLDER', parent_id: folder.id });
  const profile = await create('social/profile-anonymous/create');

  const shippingAddress = { full_name: 'Noor', phone_number: '+821055550001', name: 'Wattle Street' };
  const { id: address_id } = (await create('social/address/create', shippingAddress)).address;

  const printed = { company_name: 'Onda', phone_numbers: ['+821055550001'], addresses: [at], card_images: [file] };
  await create('social/account/business-card/create', printed);
  // The id of this second card is the one that later requests use, so deleting it still leaves the
  // caller the first.
  const { id: card_id } = await create('social/account/business-card/create', printed);
  const account = { bank_id: 'bank-1', bank_account_number: '000-1', account_holder: 'Noor' };
  const { id: bank_account_id } = await create('social/bank/account/create', account);

  const written = { title: 'Picnic', content_list: [{ content: 'Hello', image: file, webContent: { url: 'a.org' } }] };
  const post = await create('chat/event/create', written);
  const category = await create('chat/event/category/create', written);
  const said = { content: { content: 'Hello' }, tag_user_ids: [friend.uid] };
  // The answer lists the comments of the post, and as the post is new, the first is the one just
  // written.
  const [comment] = (await create('chat/event/create-comment', { id: post.id, ...said })).comments;
  const options = [{ text: 'Soup', image: file }, { text: 'Salad' }];
  // So far ahead that the poll is still open whenever a test votes.
  const asks = {
    close_time: '2999-01-01T00:00:00.000Z',
    polls: [{ title: 'Lunch', type: 'CONTENT', options, settings: { allow_others_to_add_choices: true } }],
  };
  const vote = (await create('chat/poll/create', asks)).event;
  // The ids of the poll and its options exist only in the answer, so the vote is put together from
  // there.
  const choice = { poll_id: vote.polls[0].id, option_ids: [vote.polls[0].options[0].id] };

  const inquiry = { title: 'Help', request_type: 'OTHER', attached_files: [file] };
  const support_request_id = (await create('profile/support/support-request/create', inquiry)).id;

  const pack = { receipt: 'receipt', account: 'noor', product_id: ListProductIds[0], bought_at: 1 };
  // Stored directly, as no real purchase is made. The request to verify one carries the same
  // receipt and so finds this row.
  server.backend.db.put('store_purchases', pack);

  /** Where a route needs another value than most. */
  const exceptions: [address: RegExp, fields: Body][] = [
    [/^social\/address\/(create|update|delete)/, { address_id, ...shippingAddress }],
    [/^social\/map\/media/, { file_id: fields.image_id }],
    [/near-by-suggestion|card\/search-on-map/, { keyword: 'Onda' }],
    [/business-card/, { card_id, ...printed, ...at }],
    [/^social\/bank/, { bank_account_id, ...account }],
    [/^social\/map\/post\/comment/, { comment_id: mapComment.id, content: 'Hello' }],
    [/^auth\/register/, { account: '+821055559999' }],
    [/message\/(send|update)$/, { content }],
    [/^chat\/event\/category/, { id: category.id, title: 'News' }],
    [/^chat\/event\/(update|delete)-comment/, { id: comment.id, event_id: post.id, ...said }],
    [/^chat\/event\//, { id: post.id, quote_id: comment.id, ...written, ...said }],
    [/^chat\/poll\/vote/, { event_id: vote.id, polls: [choice] }],
    [/^chat\/poll\//, { event_id: vote.id, poll_id: choice.poll_id, options, ...asks }],
    [/support-request/, { support_request_id, ...inquiry }],
    [/wallet-token\/detail/, { uid: caller.uid }],
    [/iap\/verify/, { data: { transactionReceipt: pack.receipt } }],
    [/sticker\/pre-receive/, { sticker_id: 'RECRUITMENT' }],
    [/report\/create/, { report_id: group_id, report_type: 'GROUP', reason: 'other' }],
    [/create-shopping-mall/, { type: 'LINK', value: 'https://example.org', visible_shopping_mall: 'VISIBLE' }],
    [/dynamic-link/, { qr_type: 'VIEW_BUSINESS', data: { id: 'shop', lang: 'en' } }],
    [/bookmark\/delete/, { id: fields.bookmark_id }],
    [/group\/update/, { group_id: openChat.id }],
    [/group\/finish/, { group_id: customerChat.id }],
    [/group-folder/, { group_id: folder.id, folders: [folder.id] }],
    [/member\/add|GroupMemberAdd/, { members: [stranger.uid] }],
    [/join-open-chat/, { group_id: othersChat.id }],
    [/profile-anonymous/, { id: profile.profile_anonymous.id }],
    [/friend\/(accept|reject)/, { uid: asking.uid }],
    [/friend\/cancel/, { uid: asked.uid }],
    [/event-watcher/, { event_id: invitation.id, action: 'ACCEPT' }],
    [/event-status/, { status_id: event.statuses[1].id, user_id: caller.uid, color: '#000000' }],
    [/event-time/, { times: [{ start_time: '09:00' }] }],
    [/event-priority/, { priorities: [{ id: 'level-a', color: '#000000', background_color: '#FFFFFF' }] }],
    [/calendar\/event\/(search|suggestion)/, { keyword: 'Picnic' }],
    [/calendar\/event\/(create|update)/, { repeat_type: 'EVERY_WEEK', repeat_count: 2, repeat_weekday: [1] }],
  ];
  /** These store their whole request. */
  const takesAll = /setting(\/update)?$/;
  // Comes last of the setup and uses the same two people: the caller owns the shop and the friend
  // is a customer.
  const shopBodyFor = await openShop(server, caller, friend);
  // Addresses under business/owner/address are left out and get the general fields.
  const ofShops = /^(business\/(?!owner\/address)|order\/|profile\/(favorite|user-point|stamp))/;
  // The first pattern that matches wins, so narrow ones must stand before wide ones:
  // chat/event/category/update gets the category's id, though the later pattern for chat/event/
  // matches too. What a pattern brings then overrides the shared fields, so social/address/update
  // sends the name Wattle Street instead of Noor.
  const goodBodyFor = (address: string): Body => {
    // Takes just the shop's id from the shop's body, since none of the exceptions there replace
    // it.
    if (address.startsWith('wallet/')) return { business_id: shopBodyFor(address).business_id, amount: 5 };
    if (ofShops.test(address)) return shopBodyFor(address);
    // A route that stores its whole request would keep all the shared fields as settings, so
    // social/account/setting/update gets these two alone.
    return takesAll.test(address) && address.startsWith('social')
      ? { event_id: event.id, share_phone_mode: 'ALL' }
      : { ...fields, ...exceptions.find(([pattern]) => pattern.test(address))?.[1] };
  };
  return { caller, goodBodyFor };
}
