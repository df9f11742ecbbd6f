/*
 * Checks that an error status, or a name without a scheme, rejects instead of yielding the page's
 * content.
 */
import { expect, test, vi } from 'vitest';
import { files } from './index.web';

test('a page that tells of a missing file isn’t taken for the file', async () => {
  const answer = vi.spyOn(globalThis, 'fetch').mockResolvedValue(new Response('<h1>Not found</h1>', { status: 404 }));
  await expect(files.readBlob('https://a.example/photo.jpg')).rejects.toThrow('404');
  answer.mockResolvedValue(new Response('<h1>Welcome</h1>'));
  // This fails while the URL is parsed, before the faked answer is used.
  await expect(files.readBlob('photo.jpg')).rejects.toThrow();
  answer.mockRestore();
  expect(await (await files.readBlob('data:,hello')).text()).toBe('hello');
});
