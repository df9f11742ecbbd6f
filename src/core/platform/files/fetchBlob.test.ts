import { expect, test, vi } from 'vitest';
import { fetchBlob } from './fetchBlob';

test('a page that tells of a missing file isn’t taken for the file', async () => {
  const answer = vi.spyOn(globalThis, 'fetch').mockResolvedValue(new Response('<h1>Not found</h1>', { status: 404 }));
  await expect(fetchBlob('https://a.example/photo.jpg')).rejects.toThrow('404');
  answer.mockResolvedValue(new Response('<h1>Welcome</h1>'));
  await expect(fetchBlob('photo.jpg')).rejects.toThrow();
  answer.mockRestore();
  expect(await (await fetchBlob('data:,hello')).text()).toBe('hello');
});
