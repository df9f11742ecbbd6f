import { act } from 'react';
import { expect, test, vi } from 'vitest';
import type { StickerHistoryAnswer } from '@/core/network/answers/wallet';
import { socialApi } from '@/core/network/services/registry';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { mount } from '@tests/helpers/mount';
import { useUserStickerHistoryList } from './useUserStickerHistoryList';

const holding = (quantity: number): StickerHistoryAnswer => ({
  user_stickers: [{ sticker: { id: 'SELL' }, quantity }],
  items: [],
  total: 0,
});

test('a refresh that was asked for before a tag was earned doesn’t take it away again', async () => {
  const answers: ((answer: StickerHistoryAnswer) => void)[] = [];
  vi.spyOn(socialApi, 'fetchUserStickerHistoryList').mockImplementation(
    () => new Promise(resolve => void answers.push(resolve)),
  );
  let history!: ReturnType<typeof useUserStickerHistoryList>;
  function Tab() {
    history = useUserStickerHistoryList();
    return null;
  }
  const quantity = () => history.data?.user_stickers[0]?.quantity;

  await mount(<Tab />);
  await act(async () => answers[0]!(holding(1)));
  await act(async () => void history.fetchData());
  const earned = { user_sticker: { id: 'own', sticker: { id: 'SELL' }, quantity: 2 } };
  await act(async () => void myEmitter.emit(EmitEventConstant.STICKER_DATA_CHANGED, earned));
  await act(async () => answers[1]!(holding(1)));
  expect(quantity()).toBe(2);
  await act(async () => answers[2]!(holding(3)));
  expect(quantity()).toBe(3);
});
