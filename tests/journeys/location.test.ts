/*
 * Journeys of places that are sent in a chat. The first lets one person share a position and
 * another read it, and records with which options the browser was asked for it. The second sends
 * two distant places through the API and counts the colours of the pictures drawn for them, to
 * tell a real map from an empty one.
 */
import { Device } from '@server/tests/device';
import { button, expect, test } from './app';
import { openChat, rowsWith } from './room';

test('a place is read anew and precisely, and the other person sees the point that was sent', async ({ openAppAs }) => {
  const emma = await openAppAs('emma', { permissions: ['geolocation'] });
  await emma.context().setGeolocation({ latitude: -37.76712, longitude: 144.96234 });
  await openChat(emma, 'Daniel');
  // The handle keeps the live array in the page, so readings that are pushed later are still seen
  // when jsonValue copies it.
  const readings = await emma.evaluateHandle(() => {
    const asked: (PositionOptions | undefined)[] = [];
    // Bound to its object, because the browser's method throws when it is called without it.
    const read = navigator.geolocation.getCurrentPosition.bind(navigator.geolocation);
    navigator.geolocation.getCurrentPosition = (...args) => {
      asked.push(args[2]);
      read(...args);
    };
    return asked;
  });
  await button(emma, 'Attach').click();
  await button(emma, 'Share location').click();
  const card = emma.getByRole('button', { name: /^Share your location/ });
  await expect(card).toBeVisible();
  expect(await readings.jsonValue()).toContainEqual(
    expect.objectContaining({ enableHighAccuracy: true, maximumAge: 0 }),
  );

  // The device moves away after the card was shown. The message must still carry the point on the
  // card, which the other person's check for -37.76712 proves.
  await emma.context().setGeolocation({ latitude: 10, longitude: 10 });
  await card.click();
  await emma.getByRole('dialog').getByRole('button', { name: 'Send' }).click();

  const daniel = await openAppAs('daniel');
  await openChat(daniel, 'Emma');
  await expect(rowsWith(daniel, 'My location')).toContainText('-37.76712, 144.96234');
});

test('cities that lie far apart are each seen in their picture, also on a slow device', async ({
  openAppAs,
  server,
}) => {
  const other = await new Device(server).signInAs('emma');
  const { id: group_id } = await other.call('chat/group/create', { group_type: 'NORMAL', name: 'Cities' });
  for (const location of [
    { latitude: 37.5188, longitude: 127.0519 },
    { latitude: 21.03, longitude: 105.85 },
  ])
    await other.call('chat/message/send', { group_id, type: 'LOCATION_MESSAGE', content: { location } });

  const emma = await openAppAs('emma');
  // The ground is read in slices, each of which now comes late.
  await emma.addInitScript(() => {
    // A missing delay and a delay of 0 both become 150 ms, while a delay of 20 stays 20.
    const later = window.setTimeout.bind(window);
    window.setTimeout = ((run: () => void, time = 0) => later(run, time || 150)) as typeof window.setTimeout;
  });
  // An init script takes effect with the next navigation, so the page that is already open has to
  // be loaded again.
  await emma.reload();
  await openChat(emma, 'Cities');
  const pictures = emma.locator('img[src^="blob:"]');
  await expect(pictures).toHaveCount(2);
  const colours = await pictures.evaluateAll(images =>
    Promise.all(
      (images as HTMLImageElement[]).map(async image => {
        // Drawing an image before it is decoded could leave the canvas empty.
        await image.decode();
        const canvas = new OffscreenCanvas(image.naturalWidth, image.naturalHeight).getContext('2d')!;
        canvas.drawImage(image, 0, 0);
        const { data } = canvas.getImageData(0, 0, image.naturalWidth, image.naturalHeight);
        // A pixel is four bytes, so read as 32-bit numbers each pixel is one value, and the size
        // of the set is the number of different colours.
        return new Set(new Uint32Array(data.buffer)).size;
      }),
    ),
  );
  // Where nothing is known, all is sea.
  expect(Math.min(...colours)).toBeGreaterThan(20);
});
