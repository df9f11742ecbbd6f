import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { offlineFailure, RequestFailure } from '@/core/network/failure';
import { socialApi } from '@/core/network/services/registry';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { toastRef } from '@/core/utils/feedback';
import { receiveSticker } from './useReceiveSticker';

const receipt = { history: { id: 'earned' }, user_sticker: { sticker: { id: 'SELL' }, quantity: 3 } };
const receive = vi.spyOn(socialApi, 'receiveSticker');
const onChange = vi.fn();
const show = vi.fn();

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(socialApi, 'preReceiveSticker').mockResolvedValue({ verify_code: 'code' });
  myEmitter.addListener(EmitEventConstant.STICKER_DATA_CHANGED, onChange);
  toastRef.current = { show, hide: () => {} };
});
afterEach(() => {
  vi.useRealTimers();
  myEmitter.off(EmitEventConstant.STICKER_DATA_CHANGED, onChange);
  vi.clearAllMocks();
});

async function collect() {
  const isConfirmed = receiveSticker('SELL');
  await vi.runAllTimersAsync();
  return isConfirmed;
}

test('a lost answer doesn’t cost the tag: the same code is sent again', async () => {
  receive.mockRejectedValueOnce(offlineFailure()).mockResolvedValueOnce(receipt);
  expect(await collect()).toBe(true);
  expect(receive.mock.calls[1]).toEqual(receive.mock.calls[0]);
  expect(onChange).toHaveBeenCalledOnce();
  expect(show).not.toHaveBeenCalled();
});

test.each([
  ['without a connection', offlineFailure(), 2],
  ['after a refusal', new RequestFailure('refused', { code: 429, message: 'Enough for today' }), 1],
])('nobody watches an ad for nothing without a word: %s', async (_, failure, requests) => {
  receive.mockRejectedValue(failure);
  expect(await collect()).toBe(false);
  expect(receive).toHaveBeenCalledTimes(requests);
  expect(show).toHaveBeenCalledWith({ type: 'error', title: failure.message });
  expect(onChange).not.toHaveBeenCalled();
});
