/*
 * Runs the profile and settings actions against a back-end started in this process, and compares
 * what the app's database, the sign-in keys and the server hold afterwards. Before each test the
 * local database is emptied, the first person is signed in and their profile fetched, so a stored
 * profile is there to be changed. Tests about slow answers hold an old response back, make a newer
 * change and only then let the old one through. What the person would be told is collected in
 * `told` by a replaced toast.
 */
import { eq } from 'drizzle-orm';
import { afterAll, beforeEach, expect, test, vi } from 'vitest';
import { setEndpoints } from '@/core/platform/endpoints/buildEndpoints';
import { startSession } from '@server/kernel/sessions';
import { startServer } from '@server/start';
import { holdAnswer } from '@tests/helpers/picnic';

const server = await startServer({ seed: false, quiet: true });
setEndpoints({ API_URL: server.url });

// Static imports run before any statement of a module, so these are awaited here instead: they
// load once setEndpoints has the address of the running server.
await import('@/core/storage/tables/schema');
const { database } = await import('@/core/storage/database/database');
const { groupSchema } = await import('@/core/storage/tables/groups');
const { profileSchema, userSchema } = await import('@/core/storage/tables/profiles');
const { chatApi, socialApi } = await import('@/core/network/services/registry');
const { files } = await import('@/core/platform/files');
const { getUserName, saveAuthValidateResponse } = await import('@/core/storage/signInKeys');
const { toastRef } = await import('@/core/utils/feedback');
const { nextGeneration } = await import('@/core/utils/generation');
const { globalVariable } = await import('@/core/utils/globalVariable');
const { fetchGroupList } = await import('@/features/chat/data/groups/fetchGroups');
const { getChatStore2 } = await import('@/features/chat/data/store/databaseChatStore');
const { fetchProfile } = await import('@/features/friends/data/fetchProfiles');
const { accountSettingUpdate, updateCountry, updateStatus, updateUserProfile } = await import('./changeProfile');
const { updateTranslateSetting } = await import('./translationSettings');

async function addPerson(name: string, phone: string): Promise<string> {
  const headers = { 'Content-Type': 'application/json' };
  const request = { method: 'POST', headers, body: JSON.stringify({ name, phone }) };
  const answer = (await (await fetch(`${server.url}/test/person`, request)).json()) as { data: { uid: string } };
  return answer.data.uid;
}
/**
 * Opens the session straight in the server's database and stores it as a validated sign-in, so no
 * test has to go through a password or a code.
 */
const signIn = (uid: string) =>
  saveAuthValidateResponse({ ...startSession(server.backend.db, uid, 'normal', { id: uid, name: 'Phone' }), uid });

const me = await addPerson('Ánh', '+821012345670');
const other = await addPerson('Jun', '+821012345679');

const stored = async () => (await database.query(profileSchema, eq(profileSchema.user_id, me)).fetch())[0];
/**
 * Reads the row past the API, so a test sees what the server kept and not what the app believes.
 */
const onServer = (uid: string) =>
  server.backend.db.one<{ name: string; avatar: string }>('SELECT * FROM people WHERE id = ?', uid);

const PICTURE = `${files.cacheFolder}/me.png`;
const told: string[] = [];

// The order matters: fetchProfile needs the session that signIn stores, and the reset must come
// before both. The server is not reset, so its people keep what earlier tests gave them. Emptying
// `told` by its length keeps the one array that the toast and the tests share.
beforeEach(async () => {
  await database.reset();
  signIn(me);
  await fetchProfile();
  told.length = 0;
  toastRef.current = { show: ({ title }) => void told.push(title), hide() {} };
  await files.writeBase64(PICTURE, 'iVBORw0KGgo=');
});
afterAll(() => server.close());

test('a change stands in the stored profile once the server has taken it', async () => {
  await updateUserProfile({ name: 'Ánh Nguyễn' });
  await updateStatus({ content: 'On the bike' });
  expect(getUserName()).toBe('Ánh Nguyễn');
  expect(await stored()).toMatchObject({
    search_name: 'anh nguyen',
    profile_status_overview: { status: { content: 'On the bike' } },
  });
});

// Each row holds back a different answer that carries the name or is awaited on the way to it. The
// holds are functions, so that nothing is held before its own test runs.
test.each([
  ['profile', () => holdAnswer(socialApi, 'fetchUserProfile'), fetchProfile],
  ['answer about the language', () => holdAnswer(socialApi, 'updateTargetLanguage'), fetchProfile],
  ['list of chats', () => holdAnswer(chatApi, 'fetchGroups'), fetchGroupList],
])('a slow %s, requested before a change, brings no old name back', async (_, hold, request) => {
  await updateUserProfile({ name: 'Ánh' });
  await chatApi.createGroup({ group_type: 'NORMAL', name: 'Hikers', members: [other] });
  // The app tells its language to a server that doesn't know one.
  server.backend.db.run("UPDATE people SET target_language = ''");
  const held = hold();
  const late = request();
  // Waiting here makes sure that the server has answered with "Ánh" before the name becomes "Ánh
  // Phạm". Without it, the late request could already carry the new name, and the test would prove
  // nothing.
  await held.isAnswered;
  await updateUserProfile({ name: 'Ánh Phạm' });
  held.release();
  await late;
  // The name is kept in three places: the sign-in keys, the profile's search name, folded to "anh
  // pham", and the user's own row. An old answer must not win in one of them.
  const [user] = await database.query(userSchema, eq(userSchema.id, me)).fetch();
  expect([getUserName(), (await stored())?.search_name, user?.name]).toEqual(['Ánh Phạm', 'anh pham', 'Ánh Phạm']);
});

test('a slow profile, requested before a setting was changed, doesn’t bring the old one back', async () => {
  await accountSettingUpdate({ accept_knock_notification: false });
  const held = holdAnswer(socialApi, 'fetchUserProfile');
  const late = fetchProfile();
  await held.isAnswered;
  await accountSettingUpdate({ accept_knock_notification: true });
  // The held answer was made while the setting was false; it arrives after true has been stored
  // and must not replace it.
  held.release();
  await late;
  expect((await stored())?.settings).toEqual({ accept_knock_notification: true });
});

test('the first of the picked pictures becomes the person’s own', async () => {
  // No file is written for "gone.png", so the upload succeeds only if the cropped picture is
  // preferred to the original.
  await updateUserProfile({ avatarLocal: [{ uri: 'gone.png', cropUri: PICTURE }, { uri: PICTURE }] });
  expect(told).toEqual([]);
  expect(onServer(me)?.avatar).toMatch(/\/photo\/.+\.png$/);
});

test('a picture that is still on its way when somebody else signs in becomes nobody’s', async () => {
  const before = onServer(me)?.avatar;
  // Not awaited, so the generation and the signed-in person change while the upload is under way.
  // The action then finds itself unwanted and stops before it sets an avatar, which would have
  // gone to the second person.
  const change = updateUserProfile({ avatarLocal: [{ uri: PICTURE }] });
  nextGeneration();
  signIn(other);
  await change;
  expect([onServer(me)?.avatar, onServer(other)?.avatar]).toEqual([before, '']);
});

test('a setting that the server refuses stays as it was, and the person is told', async () => {
  await accountSettingUpdate({ accept_knock_notification: true });
  // The server refuses a value of 30,000 characters. The one toast comes from this call, and the
  // stored settings still hold just what the first call set.
  await accountSettingUpdate({ notification_sound: 'x'.repeat(30_000) });
  expect(told).toHaveLength(1);
  expect((await stored())?.settings).toEqual({ accept_knock_notification: true });
});

test.each([
  ['setting', () => accountSettingUpdate({ accept_knock_notification: true })],
  ['country', () => updateCountry({ country: 'vi' })],
  ['translation', () => updateTranslateSetting({ group_id: 'g', translate_setting: {} })],
])('without a connection, the person is told that a %s was not saved', async (_, save) => {
  globalVariable.isInternetReachable = false;
  // A failed save resolves to false and doesn't throw, so callers have to look at the result.
  expect(await save()).toBe(false);
  globalVariable.isInternetReachable = true;
  expect(told).toHaveLength(1);
});

test('what is translated in a chat changes alone among its settings', async () => {
  const group = { id: 'g', settings: { mute_until: -1, translate_setting: { apply_translate_message: true } } };
  await getChatStore2().createOrUpdateGroups([{ ...group, display_name: 'Hikers' }]);
  const answers = [
    vi.spyOn(chatApi, 'fetchGroupDetail').mockResolvedValue(group),
    vi.spyOn(chatApi, 'updateTranslateSetting').mockResolvedValue({} as never),
  ];
  // Only one translation field is sent. The stored group must gain it beside
  // apply_translate_message, with mute_until still -1 and the name untouched.
  await updateTranslateSetting({ group_id: 'g', translate_setting: { apply_translate_sent_message: true } }, group);
  for (const answer of answers) answer.mockRestore();
  const [row] = await database.query(groupSchema, eq(groupSchema.id, 'g')).fetch();
  const translate_setting = { apply_translate_message: true, apply_translate_sent_message: true };
  expect(row).toMatchObject({ display_name: 'Hikers', settings: { mute_until: -1, translate_setting } });
});
