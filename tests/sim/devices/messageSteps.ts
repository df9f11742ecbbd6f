/*
 * Builds the chat steps of the simulation: a map from step name to a weight and an act, from which
 * the world draws at random before running the act on one device. An act picks its target from
 * what that device holds and ends quietly when nothing fits. Texts that are sent, scheduled or
 * saved as notes carry a numbered name recorded in the world, which later compares these records
 * with the rows inserted at the back-end.
 */
import { MINUTE } from './constants';
import type { Steps, World } from './world';

export const messageSteps = (world: World): Steps => ({
  send: [
    14,
    async device => {
      // Sorting gives both people the same id for their chat: uids b and a become a&b, whichever
      // side writes.
      const other = [device.uid, world.someoneElse(device)].sort().join('&');
      const groupId = world.chance(0.2) ? other : (await world.group(device))?.id;
      if (groupId)
        await world.submit(device, name => device.app.MessageModel.generateTextMessage(groupId, device.uid, name));
    },
  ],
  schedule: [
    2,
    async device => {
      const group = await world.group(device);
      // A message 90 minutes ahead leaves time for sendScheduleNow to pick it; one 3 seconds ahead
      // falls due soon.
      const at = new Date(Date.now() + (world.chance(0.5) ? 3000 : 90 * MINUTE));
      if (!group) return;
      await world.submit(device, name =>
        device.app.MessageModel.generateTextMessage(group.id, device.uid, name, undefined, undefined, at),
      );
    },
  ],
  sendScheduleNow: [
    1,
    async device => {
      // Takes an own message with a negative message_id as one still scheduled, and sends it by
      // its id instead of its message_id.
      const message = await world.message(device, one => one.message_id < 0 && one.creator_id === device.uid);
      if (message) await device.app.sendScheduleNow(message.group_id!, message.id);
    },
  ],
  note: [
    2,
    async device => {
      const group = await world.group(device);
      if (!group) return;
      // isDone stays false on this record, so countCopies reports a doubled note but not a missing
      // one.
      const { name: text } = world.note(device, 'message');
      const form = { title: 'Note', text, medias: [], files: [] };
      await device.more.saveNote(form as never, { groupId: group.id, callback: () => {} });
    },
  ],
  edit: [
    4,
    async device => {
      const message = await world.message(device, world.isOwn(device));
      if (!message) return;
      const { group_id, message_id } = message;
      // Text is appended so that the numbered name survives: "message x12x" becomes "message x12x,
      // edited", and countCopies can still find x12x among the edited messages.
      const content = { message: `${message.content.message}, edited` };
      await device.app.editMessage({ group_id, message_id, content });
    },
  ],
  recall: [
    3,
    async device => {
      const message = await world.message(device, world.isOwn(device));
      if (message) await device.app.recallMessage(message.group_id!, message.message_id);
    },
  ],
  hide: [
    3,
    async device => {
      const message = await world.message(device, one => one.message_id > 0);
      if (message) await device.app.toggleHideMessage(message.group_id!, message.message_id, !message.is_hide);
    },
  ],
  pinMessage: [
    2,
    async device => {
      const message = await world.message(device, one => one.message_id > 0);
      const key = { group_id: message?.group_id, message_id: message?.message_id };
      // The call goes through a separate raw session of the same person, so the device's app
      // doesn't make it itself. A failure is ignored.
      if (message)
        await world
          .raw(device.uid)
          .call('chat/message/pin', key)
          .catch(() => {});
    },
  ],
  unpinMessage: [
    1,
    async device => {
      // Goes by the pin in the device's own database, so a pin that has not arrived there yet is
      // not undone.
      const group = await world.group(device, one => !!one.pinned_message_id);
      if (group) await device.app.unpinMessage(group.id, group.pinned_message_id!);
    },
  ],
  react: [
    4,
    async device => {
      const message = await world.message(device, one => one.message_id > 0);
      if (message) await device.app.reactMessage(message.group_id!, message.message_id, world.pick(['👍', '😆'])!);
    },
  ],
  bookmark: [
    2,
    async device => {
      const message = await world.message(device, one => one.message_id > 0 && one.type === 'TEXT');
      const key = { group_id: message?.group_id ?? '', message_id: message?.message_id ?? 0 };
      if (message) await device.app.createBookMark(key, message);
    },
  ],
  changeBookmark: [
    2,
    async device => {
      const { byGroupId } = device.app.getChatStore().bookmarks;
      // Without any entry the fallback leaves no list and so no bookmark, and the step ends before
      // either call.
      const [group_id, list] = world.pick(Object.entries(byGroupId)) ?? ['', undefined];
      const bookmark = world.pick(Object.values(list?.byId ?? {}));
      if (!bookmark) return;
      if (world.chance(0.5)) await device.app.deleteBookMark({ book_mark_id: bookmark.id, group_id });
      else await device.app.updaterBookMark({ bookmark_id: bookmark.id, name: world.newName('mark'), group_id });
    },
  ],
});
