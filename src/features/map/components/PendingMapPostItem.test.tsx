/*
 * Checks that a failed post offers to be sent again, except after a refusal with 404.
 */
import { expect, test } from 'vitest';
import '@/core/storage/tables/schema';
import { mount } from '@tests/helpers/mount';
import { getMapStore } from '../data/mapStore';
import { PendingMapPostItem } from './PendingMapPostItem';

test.each([
  ['after a bad line', undefined, true],
  ['once there is a tag for it', 412, true],
  ['only if the post is still there', 404, false],
])('a post can be sent again %s', async (_, refusal, canResend) => {
  getMapStore().reset();
  getMapStore().createOrUpdatePendingMapPost({ id: 'snow', content: 'Snow', state: 'FAILED', refusal });
  const { unmount } = await mount(<PendingMapPostItem id="snow" />);
  // Compares the whole text of the page, so an extra button would fail too. Each case must
  // therefore unmount before the next.
  expect(document.body.textContent).toBe(canResend ? 'SnowPauseResend' : 'SnowPause');
  await unmount();
});
