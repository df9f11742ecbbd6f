/*
 * Builds the steps between people: friendship, nicknames, following, profiles and guest books. An
 * act draws another person or a kind of change at random and calls the app. Only the guest book
 * entry is recorded and retried, through make.
 */
import { eq } from 'drizzle-orm';
import type { Steps, World } from './world';

export const peopleSteps = (world: World): Steps => ({
  befriend: [
    4,
    async device => {
      const uid = world.someoneElse(device);
      const { more } = device;
      const { database, profileSchema } = device.app;
      // The relation stored on this device decides, so after an offline spell the request may be
      // out of step with the back-end. A person without a stored profile falls through to a friend
      // request. A friend is removed in 20 of 100 cases and blocked in 8, as the second chance
      // covers only the remaining 80.
      const [profile] = await database.query(profileSchema, eq(profileSchema.id, uid)).fetch();
      if (profile?.type === 'INVITATIONS') {
        await (world.chance(0.8) ? more.acceptRequestAddFriend({ uid }) : more.rejectRequestAddFriend({ uid }));
      } else if (profile?.type === 'MY_REQUESTS') {
        if (world.chance(0.3)) await more.cancelRequestAddFriend({ uid });
      } else if (profile?.type === 'BLOCK') await more.unBlockFriend({ uid });
      else if (profile?.type !== 'FRIEND') await more.addFriendRequest({ uid, source: 'PHONE' });
      else if (world.chance(0.2)) await more.deleteFriend({ uid });
      else if (world.chance(0.1)) await more.blockFriend({ uid });
    },
  ],
  nickname: [
    2,
    async device => {
      const uid = world.someoneElse(device);
      if (await device.more.changeNickName({ uid, nickname: world.newName('nick') }))
        await device.app.fetchProfile(uid);
    },
  ],
  follow: [
    1,
    async device => {
      const id = world.someoneElse(device);
      await (world.chance(0.5) ? device.more.followFriend({ id }) : device.more.unfollowFriend({ id }));
    },
  ],
  profile: [
    3,
    async device => {
      const what = world.random.below(5);
      const audience = world.pick(['ALL', 'FRIENDS', 'NOT_ALLOWED'] as const)!;
      // The label ends in the device's number, which is cut off so that both devices build on the
      // same name.
      if (what === 0) await device.more.updateUserProfile({ name: world.newName(device.label.slice(0, -1)) });
      else if (what === 1) await device.more.updateUserProfile({ birthday: `1990-05-0${1 + world.random.below(9)}` });
      else if (what === 3)
        await device.more.updateUserProfile({ avatarLocal: (await world.pictures(device, 1)) as never });
      else if (what === 2) await device.more.updateStatus({ content: world.newName('status') });
      else
        await device.more.accountSettingUpdate({
          [world.pick(['share_phone_mode', 'share_birthday_mode', 'profile_message_privacy'])!]: audience,
        });
    },
  ],
  guestBook: [
    1,
    device => {
      // Chosen once, outside the press, so that a retry writes to the same person.
      const to_user_id = world.someoneElse(device);
      return world.make(device, 'guestBook', content => device.app.createVisitorMessage({ content, to_user_id }));
    },
  ],
});
