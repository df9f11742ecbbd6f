/*
 * Checks that EmptyFolder moves from the sign-in prompt to the loading state when a guest signs in
 * while it stays mounted.
 */
import { act } from 'react';
import { expect, test, vi } from 'vitest';
import { setToken } from '@/core/storage/signInKeys';
import { mount } from '@tests/helpers/mount';
import { EmptyFolder } from './EmptyFolder';

/**
 * vi.mock factories are hoisted above ordinary constants, so the flag they read must be hoisted
 * too.
 */
const person = vi.hoisted(() => ({ isSignedIn: false }));
vi.mock('@/core/store/useAuth', () => ({ useAuth: () => person.isSignedIn }));
vi.mock('@/features/chat/data/groups/fetchGroups', async () => ({
  // The promise never settles and the store has no state, so the first pull stays under way.
  fetchGroupList: () => new Promise(() => {}),
  firstPull: (await import('zustand/vanilla')).createStore(() => ({})),
}));
vi.mock('@/core/ui/lists/screenStates', () => ({ HomeLoading: () => 'Loading' }));
vi.mock('@/core/ui/empty/EmptyScreen', () => ({ EmptyScreen: () => 'No chats' }));
vi.mock('@/core/ui/empty/SignInNeeded', () => ({ SignInNeeded: () => 'Log In' }));

test('a guest who signs in waits for the first chats', async () => {
  const { render } = await mount(<EmptyFolder folderId="DEFAULT" />);
  expect(document.body.textContent).toBe('Log In');
  person.isSignedIn = true;
  // useFirstPull asks isLoggedApp, not the mocked useAuth, so the flag alone wouldn't be enough.
  await act(async () => setToken('token'));
  await render(<EmptyFolder folderId="DEFAULT" />);
  expect(document.body.textContent).toBe('Loading');
});
