/*
 * Answers the events that the app sends over its socket: it ties a connection to a person, opens
 * the support chat, describes members of a chat and adds people to one. The chats themselves are
 * kept by the chat and group modules; the handlers here check the input and pass it on. Only the
 * support chat is put together here, on the first request for it.
 */
import type { GroupRecord } from '@/core/network/answers/groups';
import type { RegisterAnswer } from '@/core/network/answers/socket';
import { forGuests, forMembers, type Call, type Routes } from '../kernel/calls';
import { serverTime } from '../kernel/changeClock';
import { asJson } from '../kernel/database';
import type { Feature } from '../kernel/feature';
import { arbitraryAnswer, type PlainRules } from '../kernel/plain';
import { flag, ids, text } from '../kernel/reading';
import { notFound } from '../kernel/refusal';
import { say } from '../kernel/texts';
import { activeMembers, addGroup, addMember, addMessage, findMember, requireChat } from './chats';
import { idFor, memberRecords } from './groupRecords';
import { groupFor } from './groups';
import { invite } from './members';
import { BOT_SUPPORT_ID } from './messageRecords';

/** The chat between a person and the people who make the app begins with a greeting. */
function openAppSupport(call: Call): GroupRecord {
  // The id follows from the person's id, so each person has one such chat and a later request
  // finds it again.
  const groupId = `supported_group_${call.me}`;
  // Membership tells whether the chat has been set up, so the greeting is sent once. The group is
  // added first because the member and the message both refer to its id.
  if (!findMember(call.db, groupId, call.me)) {
    addGroup(call, { id: groupId, group_type: 'support', data: asJson({}) });
    addMember(call, groupId, call.me);
    const content = { data: { message: say('support_greeting', call.language) } };
    addMessage(call, { groupId, authorId: BOT_SUPPORT_ID, type: 'BOT_SUPPORT', content });
  }
  return groupFor(call, groupId);
}

/** What the app asks over the socket, by event name. */
const socketRoutes: Routes = {
  Register: forGuests((_, call): RegisterAnswer => {
    call.live.join(call.socketId ?? '', call.me, call.caller?.session ?? '');
    return { uid: call.me, registered_at: serverTime(Date.now()) };
  }),
  GroupRequestSupport: forMembers((_, call) => openAppSupport(call)),
  GroupRequestBusinessSupport: forMembers((body): GroupRecord => {
    text(body.business_id);
    throw notFound();
  }),
  GroupMemberInfo: forMembers((body, call) => {
    const { group } = requireChat(call, text(body.gid));
    const wanted = ids(body.members);
    // The ids asked for are compared with what idFor gives for this caller, not with the stored
    // ones. Ids that match no active member are left out without an error.
    const found = activeMembers(call.db, group.id).filter(member => wanted.includes(idFor(member, call.me)));
    return { members: memberRecords(call.db, found, call.me) };
  }),
  GroupMemberAdd: forMembers((body, call) =>
    invite(call, text(body.gid), ids(body.members), flag(body.share_messages)),
  ),
};

/**
 * The rule for Register swaps its record for a bare `true`, and the one for GroupMemberAdd
 * withholds a single event, GroupNewHistoryNoLog.
 */
const plain: PlainRules = {
  calls: {
    Register: { answer: () => true },
    GroupMemberInfo: arbitraryAnswer,
    GroupMemberAdd: { ...arbitraryAnswer, withholds: event => event === 'GroupNewHistoryNoLog' },
  },
};

export const supportFeature: Feature = { routes: { socket: socketRoutes }, plain };
