import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { expect, test, vi } from 'vitest';
import { mount } from '@tests/helpers/mount';
import { forMembers } from './forMembers';

const person = vi.hoisted(() => ({ isSignedIn: false }));
vi.mock('@/core/store/useAuth', () => ({ useAuth: () => person.isSignedIn }));
vi.mock('../headers/MyHeader', () => ({ MyHeader: () => null }));

test('a guest is asked to sign in, and the screen itself begins only after that', async () => {
  const fetchPosts = vi.fn();
  const Posts = forMembers(() => {
    fetchPosts();
    return 'Posts';
  });
  const page = () => (
    <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
      <Posts />
    </SafeAreaInsetsContext>
  );
  const { render } = await mount(page());
  expect(document.body.textContent).toBe('Please log in to use this feature.Log In');
  expect(fetchPosts).not.toHaveBeenCalled();

  person.isSignedIn = true;
  await render(page());
  expect(document.body.textContent).toBe('Posts');
});
