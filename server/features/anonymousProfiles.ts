/*
 * Keeps the profiles under which a member can appear: the default one, which is the account
 * itself, and further ones stored as rows. The list, create and update routes go through one list
 * of the caller's own profiles, which serves both as the answer and as the check of ownership. The
 * detail route first looks for a profile of somebody else that the caller may see, and falls back
 * to that list. An update also reaches the groups whose members use the profile, so that they
 * learn the new name or picture.
 */
import { randomUUID } from 'node:crypto';
import type {
  AnonymousProfile,
  AnonymousProfileAnswer,
  AnonymousProfileDetailAnswer,
  AnonymousProfileListAnswer,
} from '@/core/network/answers/anonymousProfiles';
import { forMembers, type Call, type Routes } from '../kernel/calls';
import type { Feature } from '../kernel/feature';
import { arbitraryAnswer } from '../kernel/plain';
import { optionalText, text, type Body } from '../kernel/reading';
import { forbidden } from '../kernel/refusal';
import { announceGroup, touchGroup } from './chats';
import { findPerson, personalGroupId, requirePerson } from './people';

type ProfileRow = { id: string; name: string; avatar: string };

/**
 * The default profile comes first and has the account's id as its own, so a caller with two stored
 * rows gets three profiles. The uid is the account's id in each of them.
 */
function ownProfiles(call: Call): AnonymousProfile[] {
  const { id, name, avatar } = requirePerson(call.db, call.me);
  const others = call.db.all<ProfileRow>(
    'SELECT id, name, avatar FROM anonymous_profiles WHERE person_id = ? ORDER BY rowid',
    call.me,
  );
  return [
    { id, uid: id, name, avatar, is_default: true },
    ...others.map(profile => Object.assign(profile, { uid: id, is_default: false })),
  ];
}

/**
 * Searches the caller's own list, so an id that doesn't exist is refused in the same way as one of
 * somebody else's.
 */
function requireOwnProfile(call: Call, id: string): AnonymousProfileAnswer {
  const profile = ownProfiles(call).find(own => own.id === id);
  if (!profile) throw forbidden('of_another');
  return { profile_anonymous: profile };
}

/**
 * Somebody else's profile is shown in the chats where it takes part or has written, and without its account. So is that
 * of an open chat's owner, whom the chat's overview shows to everybody. An account's own id stands for its public
 * profile, which isn't anonymous.
 */
function detail(body: Body, call: Call): AnonymousProfileDetailAnswer {
  const id = text(body.id);
  // The second parameter keeps the caller's own profiles out of this query, since they are
  // answered further down with their uid. The first EXISTS asks nothing of the caller; the second
  // needs an active membership of theirs.
  const met = call.db.one<ProfileRow>(
    `SELECT profiles.id, name, avatar FROM anonymous_profiles profiles
      WHERE profiles.id = ?1 AND profiles.person_id <> ?2
        AND (EXISTS (
          SELECT 1 FROM members JOIN groups ON groups.id = group_id
           WHERE profile_id = ?1 AND role = 'OWNER' AND group_type = 'OPEN_CHAT' AND status <> 'DELETED'
        ) OR EXISTS (
          SELECT 1 FROM members mine WHERE mine.person_id = ?2 AND mine.is_active = 1
             AND (EXISTS (SELECT 1 FROM members WHERE group_id = mine.group_id AND profile_id = ?1)
               OR EXISTS (SELECT 1 FROM messages WHERE group_id = mine.group_id AND author_profile_id = ?1))
        ))`,
    id,
    call.me,
  );
  // The row was read without person_id, and the group's id is made from the profile's id, so
  // nothing here names the account behind it.
  if (met) return { profile_anonymous: { ...met, is_default: false, group_id: personalGroupId(call.me, id) } };
  // Another person's account id gives null. The caller's own id goes on and finds the default
  // profile, and an unknown id ends in the refusal.
  return id !== call.me && findPerson(call.db, id) ? { profile_anonymous: null } : requireOwnProfile(call, id);
}

function create(body: Body, call: Call): AnonymousProfileAnswer {
  const id = randomUUID();
  // The column is NOT NULL, so a missing picture is stored as an empty string.
  const avatar = optionalText(body.avatar, 1000) ?? '';
  call.db.put('anonymous_profiles', { id, person_id: call.me, name: text(body.name, 100), avatar });
  return requireOwnProfile(call, id);
}

function update(body: Body, call: Call): AnonymousProfileAnswer {
  const id = text(body.id);
  // Must come before the write, because the update below selects by id alone and doesn't look at
  // the owner.
  requireOwnProfile(call, id);
  const avatar = optionalText(body.avatar, 1000);
  // Without an avatar in the request the key is left out altogether, so the stored picture stays.
  const change = { name: text(body.name, 100), ...(avatar === undefined ? {} : { avatar }) };
  call.db.update('anonymous_profiles', change, 'id = ?', id);
  const used = call.db.all<{ group_id: string }>('SELECT group_id FROM members WHERE profile_id = ?', id);
  for (const { group_id } of used) {
    touchGroup(call, group_id);
    announceGroup(call, group_id, 'GROUP_UPDATED');
  }
  return requireOwnProfile(call, id);
}

const routes: Routes = {
  'profile-anonymous/get-list-profile-anonymous': forMembers((_, call): AnonymousProfileListAnswer => ({
    profile_anonymous_list: ownProfiles(call),
  })),
  'profile-anonymous/get-profile-anonymous-detail': forMembers(detail),
  'profile-anonymous/create': forMembers(create),
  'profile-anonymous/update': forMembers(update),
};

const tables = `
CREATE TABLE IF NOT EXISTS anonymous_profiles (
  id TEXT PRIMARY KEY,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  name TEXT NOT NULL,
  avatar TEXT NOT NULL
);
`;

export const anonymousProfilesFeature: Feature = {
  tables,
  routes: { social: routes },
  plain: { calls: { 'profile-anonymous/update': { ...arbitraryAnswer, withholds: () => true } } },
};
