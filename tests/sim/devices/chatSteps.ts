import { PIN } from './constants';
import type { Steps, World } from './world';

export const chatSteps = (world: World): Steps => ({
  open: [
    6,
    async device => {
      const group = await world.group(device);
      if (!group) return;
      device.app.globalVariable.groupActive = group.id;
      await Promise.all([device.app.fetchGroupMessage(group.id), device.app.fetchGroupDetail(group.id)]);
    },
  ],
  read: [
    6,
    async device => {
      const group = await world.group(device);
      if (group?.current_message_id) await device.app.sendSeenMessage(group.id, group.current_message_id);
    },
  ],
  createGroup: [
    2,
    device => {
      const members = Object.values(world.server.people).map(({ uid }) => uid);
      const group_type = world.pick(['NORMAL', 'NORMAL', 'MYSELF_FOLDER', 'OPEN_CHAT'])!;
      return world.make(device, 'group', name =>
        device.more.createGroup({ group_type, name, members }, false, false, () => {}),
      );
    },
  ],
  renameGroup: [
    3,
    async device => {
      const group = await world.group(device, one => one.group_type !== 'PERSONAL');
      if (group) await device.more.updateGroup({ group_id: group.id, name: world.newName('renamed') });
    },
  ],
  addMembers: [
    2,
    async device => {
      const group = await world.group(device, one => one.group_type === 'NORMAL');
      if (group)
        await device.more.addMembers({ group_id: group.id, members: [world.someoneElse(device)] }, group as never);
    },
  ],
  removeMember: [
    1,
    async device => {
      const group = await world.group(device, one => one.group_type === 'NORMAL');
      if (group) await device.more.removeMember(group, [world.someoneElse(device)]);
    },
  ],
  changeRole: [
    2,
    async device => {
      const group = await world.group(device, one => one.group_type === 'NORMAL');
      const rows = group
        ? await device.app.databaseChatStore.getGroupMemberByIds(group.id, [world.someoneElse(device)])
        : [];
      const role = world.pick(['ADMIN', 'MEMBER', 'ISOLATED'] as const)!;
      if (rows[0]) await device.more.updateEmpower(group!, rows[0], role as never);
    },
  ],
  leave: [
    1,
    async device => {
      const group = await world.group(device, one => one.group_type === 'NORMAL' || one.group_type === 'OPEN_CHAT');
      if (group) await device.app.leaveGroup(group.id);
    },
  ],
  deleteGroup: [
    0.5,
    async device => {
      const group = await world.group(device, one => !!one.name?.includes('x') && one.group_type !== 'PERSONAL');
      if (group) await device.app.deleteGroup(group.id);
    },
  ],
  joinPlaza: [1, device => device.more.joinOpenChat(world.plaza, device.uid, undefined, false)],
  mute: [
    2,
    async device => {
      const group = await world.group(device);
      const mute = group?.settings.mute_until ? 'NONE' : 'FOREVER';
      if (group) await device.app.muteGroup({ group_id: group.id, mute } as never, group);
    },
  ],
  pinGroup: [
    2,
    async device => {
      const group = await world.group(device);
      const position = (group?.pinned ?? -1) < 0 ? 0 : -1;
      if (group) await device.app.pinGroup({ pins: [{ group_id: group.id, position }], channel_id: 'DEFAULT' });
    },
  ],
  lock: [
    1,
    async device => {
      const group = await world.group(device);
      if (group) await device.app.updateLockGroup({ group_id: group.id, is_lock: !group.is_lock, pin_code: PIN });
    },
  ],
  createFolder: [
    1,
    device => {
      const members = [world.someoneElse(device)];
      return world.make(device, 'folder', name =>
        device.app.createFolder({ name, members, suggestions: [], settings: {} }),
      );
    },
  ],
  changeFolder: [
    1,
    async device => {
      const folder = world.pick(
        Object.values(device.app.getChatStore().groupFolders.byId).filter(({ name }) => name?.includes('x')),
      );
      if (!folder) return;
      const what = world.random.below(3);
      if (what === 0) await device.app.deleteFolder(folder.id);
      else if (what === 1) await device.app.leaveGroupFolder(folder.id, world.someoneElse(device));
      else await device.app.updatePinFolder([folder.id, 'DEFAULT', 'INDEX', 'OPEN_CHAT']);
    },
  ],
});
