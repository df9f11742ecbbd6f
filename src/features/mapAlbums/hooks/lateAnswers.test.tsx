/*
 * Tests what the hooks keep when answers come out of order, fail, or are outdated by a deleted
 * post. The first two tests use heldRequest, which stores the resolve and reject of each call in
 * call order, so questions[0] belongs to the first request and a test can settle them in any
 * order. Settling happens inside act, so the state is updated before current() is read.
 */
import { act } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import type { NearbySuggestionsAnswer } from '@/core/network/answers/mapAlbums';
import { RequestFailure } from '@/core/network/failure';
import { mapApi } from '@/core/network/services/registry';
import { ScreenStateType } from '@/core/ui/lists/screenStates';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { mountHook } from '@tests/helpers/mount';
import { useFetchImagesMapUser } from './ownMapMedia';
import { useSearchNearBySuggestion } from './useSearchNearBySuggestion';
import { useWholeList } from './useWholeList';

// The spies sit on the shared mapApi object, so they are taken off before the next test.
beforeEach(() => void vi.restoreAllMocks());

interface Question<Answer> {
  resolve: (answer: Answer) => void;
  reject: (failure: Error) => void;
}

/** A request whose answers come when the test says so, in any order. */
function heldRequest<Answer>() {
  const questions: Question<Answer>[] = [];
  const ask = () => new Promise<Answer>((resolve, reject) => questions.push({ resolve, reject }));
  return { questions, ask };
}

test('suggestions for an earlier word never stand under a newer one', async () => {
  const { questions, ask } = heldRequest<NearbySuggestionsAnswer>();
  vi.spyOn(mapApi, 'searchNearBySuggestion').mockImplementation(ask);
  const { current, unmount } = await mountHook(useSearchNearBySuggestion);
  const found = (description: string) => ({
    businesses: [],
    address_suggestions: [{ description }],
    address_cards: [],
  });
  // 'Da Nang' is question 0 and 'Seoul' question 1. The newer one is answered first, so the late
  // answer to question 0 has to be dropped.
  void current().searchNearBySuggestion('Da Nang');
  void current().searchNearBySuggestion('Seoul');
  await act(async () => questions[1]!.resolve(found('Seoul')));
  await act(async () => questions[0]!.resolve(found('Da Nang')));
  expect(current().suggestions).toEqual([{ description: 'Seoul' }]);

  // A failed newest search reports its error beside the hits of the last one that worked.
  void current().searchNearBySuggestion('Busan');
  await act(async () => questions[2]!.reject(new RequestFailure('offline')));
  expect(current()).toMatchObject({ suggestions: [{ description: 'Seoul' }], error: expect.any(String) });
  await unmount();
});

test('a list shows its newest load, and keeps it when a later one fails', async () => {
  const { questions, ask } = heldRequest<string[]>();
  const { current, unmount } = await mountHook(() => useWholeList(ask));
  // The hook loads by itself on mount. Waiting for that request makes it question 0, and the
  // refresh below question 1.
  await vi.waitFor(() => expect(questions).toHaveLength(1));
  void current().refresh();
  await act(async () => questions[1]!.resolve(['new']));
  await act(async () => questions[0]!.resolve(['old']));
  expect(current().items).toEqual(['new']);

  // With items on show the state has to stay CONTENT; only a failure before the first list turns
  // it to ERROR.
  void current().refresh();
  await act(async () => questions[2]!.reject(new RequestFailure('offline')));
  expect(current()).toMatchObject({ items: ['new'], screenState: { type: ScreenStateType.CONTENT } });
  await unmount();
});

test('the pictures of a post go with it', async () => {
  const images = ['kept', 'deleted'].map(id => ({ id }));
  // The first load gives both pictures, each later one only 'kept', as if the post were gone on
  // the server.
  vi.spyOn(mapApi, 'fetchImagesMapUser')
    .mockResolvedValueOnce({ images })
    .mockResolvedValue({ images: images.slice(0, 1) });
  const { current, unmount } = await mountHook(useFetchImagesMapUser);
  await vi.waitFor(() => expect(current().items).toHaveLength(2));
  // The test never calls refresh: the event alone has to bring the second load.
  await act(async () => myEmitter.emit(EmitEventConstant.MAP_POST_DELETED, { postId: 'post' }));
  expect(current().items).toEqual([{ id: 'kept' }]);
  await unmount();
});
