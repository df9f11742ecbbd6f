/*
 * Runs the member hooks of two clients, Ann and Bo, against a test server and compares what their
 * devices store afterwards. The whole suite runs twice, once for each kind of back-end. Server and
 * clients are started once per run and shared, so each test creates a chat of its own and looks
 * only at that. Ann acts in the tests, and Bo joins chats or shows what arrives on a second
 * device.
 */
import { afterAll, beforeAll, describe, expect, test, vi } from 'vitest';
import { startClient, type Client } from '@tests/helpers/client';
import { startTestServer, type TestServer } from '@tests/helpers/server';

describe.each([
  ['full', false],
  ['plain', true],
])('managing members, against the %s back-end', (_, plain) => {
  let server: TestServer<'Ann' | 'Bo' | 'Cy' | 'Di'>;
  let ann: Client;
  let bo: Client;

  beforeAll(async () => {
    server = await startTestServer({ plain, people: ['Ann', 'Bo', 'Cy', 'Di'] });
    [ann, bo] = await Promise.all([startClient(server, server.people.Ann), startClient(server, server.people.Bo)]);
  });
  // The clients stop before the server closes, as they are connected to it.
  afterAll(async () => {
    await Promise.all([ann.stop(), bo.stop()]);
    await server.close();
  });

  const uid = (name: keyof typeof server.people) => server.people[name].uid;
  const stored = (id: string) => ann.app.fetchGroupById(id);

  /** The active members on Ann's device, as "name role". */
  async function members(groupId: string) {
    // Removed members can stay in the table as inactive rows, so the filter needs `is_active` as
    // well as the group. Sorting makes the result independent of the order in which the database
    // returns rows.
    const { database, groupMemberSchema, userSchema } = ann.app;
    const users = await database.query(userSchema).fetch();
    const rows = (await database.query(groupMemberSchema).fetch()).filter(
      row => row.group_id === groupId && row.is_active,
    );
    return rows.map(row => `${users.find(({ id }) => id === row.member_id)?.name} ${row.role}`).sort();
  }

  /** Ann's socket is closed, so that no announcement repairs what her own device stores. */
  async function newChat(request: {
    group_type: string;
    members?: string[];
    info?: { allow_anonymous_account: boolean };
  }) {
    ann.app.connection.default.disconnect();
    const { id } = await ann.app.chatApi.createGroup({ name: 'Tea', ...request });
    // Stores the group with its members on Ann's device, since the hooks under test read and
    // change those rows.
    await ann.app.fetchGroupDetail(id);
    return id;
  }

  test('adding somebody neither brings back who was removed nor resets a role', async () => {
    const id = await newChat({ group_type: 'NORMAL', members: [uid('Bo'), uid('Cy')] });
    await ann.app.useRemoveMember().removeMember({ id }, [uid('Cy')]);
    await ann.app.useUpdateEmpower().updateEmpower({ id }, { member_id: uid('Bo'), role: 'MEMBER' }, 'ADMIN');
    // Three people were in the chat, Ann, Bo and Cy, and one was removed: 3 - 1 = 2.
    expect((await stored(id)).total_members).toBe(2);

    // The group passed here may still list Cy, and Bo with the old role. The hook has to correct
    // both from the member rows before it writes the whole list.
    await ann.app.useAddMembers().addMembers({ group_id: id, members: [uid('Di')] }, await stored(id));
    // `addMembers` doesn't wait for its own write to the store, so the rows can't be read right
    // after it.
    await ann.written();
    expect(await members(id)).toEqual(['Ann OWNER', 'Bo ADMIN', 'Di MEMBER']);
  });

  test('a removal counts once, also when its announcement comes before its response', async () => {
    const id = await newChat({ group_type: 'NORMAL', members: [uid('Bo'), uid('Cy')] });
    const { removeMember } = ann.app.chatApi;
    // The real request runs first, then the group is fetched, and only then does the hook get its
    // answer. By that time the stored count is already 2 and Cy is no longer active, so
    // subtracting again would give 1.
    vi.spyOn(ann.app.chatApi, 'removeMember').mockImplementationOnce(async request => {
      const answer = await removeMember(request);
      await ann.app.fetchGroupDetail(id);
      return answer;
    });
    await ann.app.useRemoveMember().removeMember({ id }, [uid('Cy')]);
    expect((await stored(id)).total_members).toBe(2);
  });

  test('a refused removal changes nothing', async () => {
    const id = await newChat({ group_type: 'NORMAL', members: [uid('Bo')] });
    // Only one request is refused, so the tests that follow aren't affected.
    server.turnOn({ name: 'refused', value: 403, path: 'member/remove', times: 1 });
    await ann.app.useRemoveMember().removeMember({ id }, [uid('Bo')]);
    expect([await members(id), (await stored(id)).total_members]).toEqual([['Ann OWNER', 'Bo MEMBER'], 2]);
  });

  test('an anonymous member is isolated, let back as a member and not as an admin, and removed', async () => {
    const id = await newChat({ group_type: 'OPEN_CHAT', info: { allow_anonymous_account: true } });
    const owl = (await bo.app.socialApi.createProfileAnonymous({ name: 'Owl' })).profile_anonymous.id;
    await bo.app.chatApi.joinOpenChat({ group_id: id, profile_id: owl });
    const { updateEmpower } = ann.app.useUpdateEmpower();

    // The member is passed by hand with the role they have at this moment, because the hook
    // decides by that role and doesn't look it up.
    await updateEmpower({ id }, { member_id: owl, role: 'MEMBER' }, 'ISOLATED');
    expect(await members(id)).toEqual(['Ann OWNER', 'Owl ISOLATED']);
    // Ending the isolation already gives back MEMBER, which is the role asked for, so no promotion
    // may follow. The fetch after it brings in the server's view, where a wrong promotion would
    // show as ADMIN.
    await updateEmpower({ id }, { member_id: owl, role: 'ISOLATED' }, 'MEMBER');
    await ann.app.fetchGroupDetail(id);
    expect(await members(id)).toEqual(['Ann OWNER', 'Owl MEMBER']);
    await ann.app.useRemoveMember().removeMember({ id }, [owl]);
    expect(await members(id)).toEqual(['Ann OWNER']);
  });

  test('an anonymous member’s own device learns of their promotion and their removal', async () => {
    const id = await newChat({ group_type: 'OPEN_CHAT', info: { allow_anonymous_account: true } });
    const wren = (await bo.app.socialApi.createProfileAnonymous({ name: 'Wren' })).profile_anonymous.id;
    await bo.app.chatApi.joinOpenChat({ group_id: id, profile_id: wren });
    await bo.app.fetchGroupDetail(id);
    // Queries again on each call, so that `waitFor` can repeat it until the change has reached
    // Bo's device.
    const ownRow = async () =>
      (await bo.app.database.query(bo.app.groupMemberSchema).fetch()).find(row => row.member_id === wren);

    await ann.app.chatApi.promoteMember({ group_id: id, members: [wren] });
    await vi.waitFor(async () => expect(await ownRow()).toMatchObject({ role: 'ADMIN', is_active: true }));
    await ann.app.chatApi.removeMember({ group_id: id, members: [wren] });
    // After the removal the group itself is gone from Bo's device, while his member row stays
    // behind as inactive.
    await vi.waitFor(() => expect(bo.app.fetchGroupById(id)).rejects.toThrow('no row'));
    expect(await ownRow()).toMatchObject({ is_active: false });
  });

  test('a member who changes their profile is not listed twice', async () => {
    const id = await newChat({ group_type: 'OPEN_CHAT', info: { allow_anonymous_account: true } });
    // Bo joins under his account first and changes to the profile later, so two identities could
    // be stored for one person. Only Fox may be left as active.
    await bo.app.chatApi.joinOpenChat({ group_id: id });
    await ann.app.fetchGroupDetail(id);
    const fox = (await bo.app.socialApi.createProfileAnonymous({ name: 'Fox' })).profile_anonymous.id;
    await bo.app.chatApi.updateMemberProfile({ group_id: id, profile_id: fox });
    await ann.app.fetchGroupList();
    expect(await members(id)).toEqual(['Ann OWNER', 'Fox MEMBER']);
  });
});
