import { randomUUID } from 'node:crypto';
import { addGroup, addMember, addMessage } from '@server/features/chats';
import { startTestServer, type TestServer } from '@tests/helpers/server';

export const names = ['Ann', 'Bo', 'Cho', 'Dan'] as const;
export type Name = (typeof names)[number];

/** The back-end of a simulation, with what it holds before anybody does anything. */
export interface Setting {
  server: TestServer<Name, 'Family' | 'Picnic'>;
  isPlain: boolean;
  /** An open chat that anybody may join. */
  plaza: string;
  /** By uid: the anonymous profiles under which some people take part in the open chat. */
  profiles: ReadonlyMap<string, string>;
}

/** Every chat begins with a few messages, so the same numbers occur in all of them. */
const SHORT_HISTORY = 4;

export async function startSetting(plain: boolean, longHistory: number): Promise<Setting> {
  const groups = { Family: names, Picnic: ['Bo', 'Ann', 'Cho'] } as const;
  const server = await startTestServer({ people: names, groups, plain });
  const { backend, people } = server;

  function addProfile(name: Name): [string, string] {
    const [uid, id] = [people[name].uid, randomUUID()];
    backend.db.put('anonymous_profiles', { id, person_id: uid, name: `Masked ${name}`, avatar: '' });
    return [uid, id];
  }
  function addHistory(groupId: string, writers: readonly Name[], length: number) {
    for (let i = 0; i < length; i += 1) {
      const authorId = people[writers[i % writers.length]!].uid;
      addMessage(backend, { groupId, authorId, type: 'TEXT', content: { message: `Earlier ${i + 1}` } });
    }
  }

  return backend.write(() => {
    // Ann has two devices, so each of them also gets what she writes under her profile on the other.
    const profiles = new Map([addProfile('Ann'), addProfile('Bo')]);
    const plaza = addGroup(backend, { group_type: 'OPEN_CHAT', name: 'Plaza' });
    const founders = ['Ann', 'Cho', 'Dan'] as const;
    for (const { uid } of founders.map(name => people[name])) {
      addMember(backend, plaza, uid, { role: 'OWNER', profile_id: profiles.get(uid) ?? null });
    }
    addHistory(plaza, founders, SHORT_HISTORY);
    addHistory(server.groups.Family, groups.Family, SHORT_HISTORY);
    addHistory(server.groups.Picnic, groups.Picnic, longHistory);
    return { server, isPlain: plain, plaza, profiles };
  });
}
