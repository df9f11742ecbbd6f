/*
 * Runs the support workers against a real test server, with a store that holds just the support
 * slice. The setup order matters: the server starts, its address is set, the modules are loaded,
 * and then a user signs in. The tests share the store and the server, so what one of them creates
 * is still there for the next unless it is deleted.
 */
import { configureStore, Tuple, type Action } from '@reduxjs/toolkit';
import createSagaMiddleware from 'redux-saga';
import { afterAll, expect, test, vi } from 'vitest';
import type { SupportRequest } from '@/core/network/answers/support';
import { setEndpoints } from '@/core/platform/endpoints/buildEndpoints';
import type { WorkerCallback } from '@/core/store/worker';
import { startServer } from '@server/start';
import { Device } from '@server/tests/device';

const server = await startServer({ quiet: true });
setEndpoints({ API_URL: server.url });
afterAll(() => server.close());

/**
 * Imported dynamically, because static imports would be evaluated before the endpoint above is
 * set.
 */
const { uploadApi } = await import('@/core/network/services/registry');
const { saveAuthValidateResponse } = await import('@/core/storage/signInKeys');
const { runWatchers } = await import('@/core/store/watchers');
const { onAppLink } = await import('@/core/utils/actions/links');
const { openRequestScreen } = await import('./requestMenu');
const actions = await import('./supportRequestActions');
const { supportRequestReducer } = await import('./supportRequestSlice');
const { watchClientRequestSupport } = await import('./workers');

const saga = createSagaMiddleware();
/**
 * The slice's reducer is the root here, so its fields sit directly on the state. The saga
 * middleware replaces the default ones.
 */
const store = configureStore({ reducer: supportRequestReducer, middleware: () => new Tuple(saga) });
saga.run(runWatchers, watchClientRequestSupport);

const { uid, token, refreshToken } = await new Device(server).signInAs('emma');
// Stores the session, so the workers' requests go out as this user.
saveAuthValidateResponse({ uid, token, refresh_token: refreshToken });

/**
 * Turns an action's callback into a promise: onSuccess resolves it and onFailure rejects it, so a
 * test can await a worker.
 */
const run = <Answer>(make: (callback: WorkerCallback<Answer>) => Action) =>
  new Promise<Answer>((onSuccess, onFailure) => store.dispatch(make({ onSuccess, onFailure })));
const titles = () => store.getState().supportRequestList.map(({ title }) => title);

test('whoever wants to write to the staff gets to the support chat', () => {
  const open = vi.fn();
  onAppLink(open);
  openRequestScreen();
  expect(open).toHaveBeenCalledOnce();
});

test('an edit keeps the files in the editor’s order and those that are newer, and can remove the last one', async () => {
  // Each uploaded file gets its name as its URL, so the expected lists can be written as plain
  // names.
  vi.spyOn(uploadApi, 'uploadFiles').mockImplementation(async files => files.map(({ name }) => ({ url: name! })));
  const local = (name: string) => ({ name, uri: `file:///${name}` });
  const created = await run<SupportRequest>(callback =>
    actions.createRequestSupport({ title: 'Help', filesAttach: [local('a'), local('b')], callback }),
  );
  // Unless told otherwise, each edit claims to have begun with the files of the creation, like an
  // editor left open meanwhile.
  const edit = async (filesAttach: object[], originFiles = created.attached_files!) => {
    const draft = { support_request_id: created.id, title: 'Help', filesAttach, originFiles };
    await run(callback => actions.updateRequestSupport({ ...draft, callback }));
    return store.getState().supportRequestList[0]?.attached_files?.map(({ url }) => url);
  };

  const [a, b] = created.attached_files!;
  // The new file x is put between the two kept ones.
  expect(await edit([a!, local('x'), b!])).toEqual(['a', 'x', 'b']);
  // This editor still starts from a and b and removes a. The server also has x, which the editor
  // never saw, so x survives and the result is x, b.
  expect(await edit([b!])).toEqual(['x', 'b']);
  // Now the editor starts from x and b, so removing everything counts for both and leaves an empty
  // list.
  expect(await edit([], store.getState().supportRequestList[0]!.attached_files!)).toEqual([]);
});

test('a letter whose response was lost isn’t sent twice, and one that is gone can be deleted', async () => {
  const write = () => run<SupportRequest>(callback => actions.createRequestSupport({ title: 'Twice', callback }));
  const onServer = () => server.backend.db.all(`SELECT id FROM support_requests WHERE title = 'Twice'`);
  // The server creates the request but its answer is lost once. The write must still resolve, with
  // the id of the single row that the server holds.
  server.backend.switches.set({ name: 'lost_answer', value: true, path: 'support/support-request/create', times: 1 });
  const { id: support_request_id } = await write();
  expect(onServer()).toEqual([{ id: support_request_id }]);

  const remove = () => run<void>(callback => actions.deleteSupportRequest({ support_request_id, callback }));
  server.backend.switches.set({ name: 'lost_answer', value: true, path: 'support/support-request/delete', times: 1 });
  // The first deletion fails for the client although the server has carried it out. The second
  // finds the request gone, which counts as success and removes the row.
  await expect(remove()).rejects.toBeTruthy();
  await remove();
  expect(titles()).not.toContain('Twice');
});

test('only its writer can delete a request; its unread reply goes with it, and all goes at a sign-out', async () => {
  await run(callback => actions.fetchSupportRequestList({ page_number: 1, callback }));
  await run(callback => actions.getSupportRequestUnreadReply({ callback }));
  expect(store.getState().unreadReplyCount).toBe(1);
  // Picks the answered request, the one that can have an unread reply.
  const support_request_id = store.getState().supportRequestList.find(({ replied_at }) => replied_at)!.id;

  const other = await new Device(server).signInAs('daniel');
  await expect(other.call('profile/support/support-request/delete', { support_request_id })).rejects.toMatchObject({
    code: 404,
  });

  await run(callback => actions.deleteSupportRequest({ support_request_id, callback }));
  expect(titles()).not.toContain('Moving to a new phone');
  // The count comes from a follow-up request that the deletion starts, and the awaited callback
  // doesn't cover it.
  await vi.waitUntil(() => store.getState().unreadReplyCount === 0);
  store.dispatch({ type: 'LOGOUT' });
  expect(titles()).toEqual([]);
});
