import { act } from 'react';
import { expect, test, vi } from 'vitest';
import type { MapPostComment } from '@/core/network/answers/map';
import { RequestFailure } from '@/core/network/failure';
import { mapApi } from '@/core/network/services/registry';
import { saveAuthValidateResponse } from '@/core/storage/signInKeys';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { mount } from '@tests/helpers/mount';
import { InputCommentComponent } from './InputCommentComponent';

const bo = { id: 'bo', name: 'Bo' };
const reply = (post_id: string, id: string) =>
  act(async () =>
    myEmitter.emit(EmitEventConstant.REPLY_COMMENT, { id, post_id, quote_id: 'top', creator: bo } as MapPostComment & {
      post_id: string;
    }),
  );
const banner = () => document.body.textContent.includes('Bo');
const box = () => document.querySelector('textarea')!;
const send = () => act(async () => [...document.querySelectorAll<HTMLElement>('[role=button]')].at(-1)!.click());

test('a comment answers only what stands under its own post, and is kept until it is sent', async () => {
  saveAuthValidateResponse({ token: 'token', refresh_token: 'refresh', uid: 'me' } as never);
  const post = vi.spyOn(mapApi, 'commentPost').mockRejectedValueOnce(new RequestFailure('refused', { code: 400 }));
  const { unmount } = await mount(<InputCommentComponent postId="lake" />);
  await reply('another', 'stranger');
  expect(banner()).toBe(false);
  await reply('lake', 'reply');
  expect(banner()).toBe(true);

  const setText = Object.getOwnPropertyDescriptor(HTMLTextAreaElement.prototype, 'value')!.set!;
  await act(async () => {
    setText.call(box(), 'Me too');
    box().dispatchEvent(new Event('input', { bubbles: true }));
  });
  await send();
  const request = { post_id: 'lake', content: 'Me too', quote_id: 'top', reply_to_id: 'reply' };
  expect(post).toHaveBeenLastCalledWith(request);
  expect([box().value, banner()]).toEqual(['Me too', true]);

  await act(async () => myEmitter.emit(EmitEventConstant.DELETED_COMMENT, 'top'));
  expect([box().value, banner()]).toEqual(['Me too', false]);
  await unmount();
});
