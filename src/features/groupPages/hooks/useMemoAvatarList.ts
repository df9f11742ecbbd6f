/*
 * Reads the icons from the shared chat store and refreshes them from the server. An answer thus
 * reaches all users of the hook, whereas `hasFailed` belongs to each one.
 */
import { useState } from 'react';
import { useStore } from 'zustand';
import type { MemoAvatar } from '@/core/network/answers/groups';
import { chatApi } from '@/core/network/services/registry';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { showError } from '@/core/utils/feedback';
import { useEffectFetchApi } from '@/core/utils/hooks/useEffectFetchApi';
import { chatStore, getChatStore } from '@/features/chat/data/store/chatStore';

/**
 * A constant, so that the fallback is the same array on each render.
 */
const NO_ICONS: readonly MemoAvatar[] = [];

const refreshIcons = () =>
  underOverlay(
    () => chatApi.fetchMemoAvatarList(),
    ({ data }) => getChatStore().setIconMemos([...data]),
    showError,
  );

/** The icons for memos and categories of posts: the stored ones at once, and the server's when they arrive. */
export function useMemoAvatarList() {
  const [hasFailed, setHasFailed] = useState(false);
  // A later success clears the flag again.
  const refresh = async () => setHasFailed(!(await refreshIcons()));
  useEffectFetchApi(refresh, []);
  return { memoAvatars: useStore(chatStore, state => state.memoIcons) ?? NO_ICONS, hasFailed, refresh };
}
