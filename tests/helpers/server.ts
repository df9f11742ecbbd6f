import type { GroupKind } from '@/core/network/answers/groups';
import { addGroup, addMember } from '@server/features/chats';
import { becomeFriendsAtOnce } from '@server/features/friends';
import { addPerson, newSalt } from '@server/features/newPerson';
import { createPassword, sha256 } from '@server/kernel/accounts';
import type { Switch } from '@server/kernel/switches';
import { startServer, type RunningServer } from '@server/start';

export interface TestPerson {
  uid: string;
  name: string;
  /** With "+", as it is typed. */
  phone: string;
  password: string;
}

interface Given<Name extends string, Group extends string> {
  /** All of them are friends. */
  people?: readonly Name[];
  /** Who is in each chat; the first is its owner. */
  groups?: Record<Group, readonly Name[]>;
  /** The back-end gives only what the protocol promises. */
  plain?: boolean;
  /** The built browser app, where somebody looks at it. */
  siteDir?: string;
}

export interface TestServer<Name extends string = string, Group extends string = string> extends RunningServer {
  people: Record<Name, TestPerson>;
  /** The ids of the chats. */
  groups: Record<Group, string>;
  /** Makes the next answers special: `{ name: 'lost_answer', path: 'message/send', uid, times: 1 }`. */
  turnOn(wanted: Omit<Switch, 'value'> & { value?: unknown }): void;
}

/** Whether tests that don't name a mode themselves run against the plain one. */
export const isPlainWanted = process.env.BACKEND === 'plain';

const PASSWORD = 'Sunday-Soup7!';

/**
 * A back-end on a free port, with these people and chats and nothing else:
 *
 *     const server = await startTestServer({ people: ['Ann', 'Bo'], groups: { Picnic: ['Ann', 'Bo'] } });
 *     const ann = await startClient(server, server.people.Ann);
 */
export async function startTestServer<Name extends string = never, Group extends string = never>({
  people = [],
  groups = {} as Record<Group, readonly Name[]>,
  plain = isPlainWanted,
  siteDir,
}: Given<Name, Group> = {}): Promise<TestServer<Name, Group>> {
  const server = await startServer({ quiet: true, seed: false, plain, siteDir });
  const { backend } = server;

  const makePerson = (name: Name, i: number): [Name, TestPerson] => {
    const [phone, salt] = [`8210${10_000_000 + i}`, newSalt()];
    const uid = addPerson(backend.db, { name, phone, salt, password: sha256(createPassword(PASSWORD, salt)) });
    return [name, { uid, name, phone: `+${phone}`, password: PASSWORD }];
  };
  const makeGroup = (name: string, members: readonly Name[]): [string, string] => {
    const id = addGroup(backend, { group_type: 'NORMAL' satisfies GroupKind, name });
    members.forEach((member, i) => {
      addMember(backend, id, persons[member].uid, { role: i === 0 ? 'OWNER' : 'MEMBER' });
    });
    return [name, id];
  };

  const persons = Object.fromEntries(people.map(makePerson)) as Record<Name, TestPerson>;
  const chats = backend.write(() => {
    for (const one of people) {
      for (const other of people) {
        if (one < other) becomeFriendsAtOnce(backend, persons[one].uid, persons[other].uid);
      }
    }
    return Object.fromEntries(
      Object.entries<readonly Name[]>(groups).map(([name, members]) => makeGroup(name, members)),
    ) as Record<Group, string>;
  });

  return {
    ...server,
    people: persons,
    groups: chats,
    turnOn: ({ value = true, ...wanted }) => backend.switches.set({ ...wanted, value }),
  };
}
