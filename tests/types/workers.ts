/** What must not compile. Only the type check reads this file. */
import { createAction } from '@reduxjs/toolkit';
import { call } from 'redux-saga/effects';
import { chatApi } from '@/core/network/services/registry';
import { worker, type WorkerCallback } from '@/core/store/worker';

call(chatApi.fetchGroupDetail, { group_id: '7' });
// @ts-expect-error a wrong request field
call(chatApi.fetchGroupDetail, { group_id: 7 });
// @ts-expect-error a call that isn't typed
call(chatApi.downloadAlbum, {});
// @ts-expect-error the same, by its name
call([chatApi, 'downloadAlbum'], {});

const action = createAction<{ groupId: string; callback?: WorkerCallback<{ total: number }> }>('ACTION');
// @ts-expect-error a call that isn't typed
worker(action, { call: chatApi.downloadAlbum });
// @ts-expect-error the payload isn't the request
worker(action, { call: chatApi.fetchGroupDetail });
// @ts-expect-error the answer isn't what the callback expects
worker(action, { call: ({ groupId }) => chatApi.fetchGroupDetail({ group_id: groupId }) });
