import type { UnknownAction } from '@reduxjs/toolkit';
import { asFailure } from '@/core/network/failure';
import { showError } from '@/core/utils/feedback';
import { fetchBusinessCategories } from '@/features/shops/business/data/businessActions';

const QUIET_TIME = 400;

/** Those who wait for the next request. */
const waiting = new Set<symbol>();
let timer: ReturnType<typeof setTimeout> | undefined;

const onFailure = (error: unknown) => showError(asFailure(error).message);

/**
 * Fetches the business categories once nobody has asked for 400 ms, so several components, or a person who tries several
 * languages, cost one request. Returns a way to withdraw: the request is left out if everybody has withdrawn.
 */
export function requestCategories(dispatch: (action: UnknownAction) => unknown): () => void {
  const question = Symbol('categories');
  waiting.add(question);
  clearTimeout(timer);
  timer = setTimeout(() => {
    waiting.clear();
    dispatch(fetchBusinessCategories({ callback: { onFailure } }));
  }, QUIET_TIME);
  return () => {
    waiting.delete(question);
    if (waiting.size === 0) clearTimeout(timer);
  };
}
