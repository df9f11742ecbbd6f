import { readdirSync, readFileSync } from 'node:fs';
import { basename } from 'node:path';
import sharp from 'sharp';
import { expect, onTestFinished, test } from 'vitest';
import { startServer } from '@server/start';
import { Device } from '@server/tests/device';
import { APP_FOLDER } from './android';
import { photoBytes, PICTURES, putInGallery } from './fakes/gallery';
import { Phone } from './phone';
import { openChat, openTab, passWelcome, signIn } from './steps';

test('from a refused permission to the camera, a sent photo and video, and a cropped profile picture', async () => {
  const server = await startServer({ quiet: true });
  onTestFinished(() => server.close());
  const phone = new Phone(server.url);
  onTestFinished(() => phone.close());
  const daniel = await (await new Device(server).signInAs('daniel')).listen();
  onTestFinished(() => daniel.close());
  const { android } = phone;
  const atSea = await sharp(await photoBytes())
    .withExif({ IFD3: { GPSMapDatum: 'WGS-84' } })
    .jpeg()
    .toBuffer();
  putInGallery(android, 'Holiday', '바다 1.jpg', atSea);
  const clear = sharp({ create: { width: 800, height: 600, channels: 4, background: 'transparent' } });
  putInGallery(android, 'Holiday', 'logo.png', await clear.png().toBuffer());
  putInGallery(android, 'Holiday', 'goal.mp4', readFileSync('server/seed/pictures/goal.mp4'));
  await passWelcome(phone);
  await signIn(phone, 'emma');
  await openChat(phone, 'Daniel Okafor');

  await phone.press('Gallery');
  await phone.answer(/READ_MEDIA_IMAGES/, "Don't allow");
  await phone.see(/Cannot access storage/);
  await phone.press('OK');
  await phone.seeNo(/Cannot access storage/);
  await phone.press('Back');
  await phone.seeNo('Deselect');

  // Photos can be picked without the camera, and stay picked when it is refused again.
  for (const name of [
    'READ_MEDIA_IMAGES',
    'READ_MEDIA_VIDEO',
    'READ_MEDIA_VISUAL_USER_SELECTED',
    'ACCESS_MEDIA_LOCATION',
  ]) {
    android.granted.add(`android.permission.${name}`);
  }
  await phone.press('Gallery');
  await phone.answer(/CAMERA/, "Don't allow");
  await phone.press('바다 1.jpg');
  await phone.press('Camera');
  await phone.answer(/CAMERA/, "Don't allow");
  await phone.see(/Cannot access the camera/);
  await phone.press('OK');

  await phone.press('Camera');
  await phone.answer(/CAMERA/, 'Allow');
  await phone.answer('Camera', 'Shoot');
  await phone.see('shot.jpg');
  expect(readdirSync(android.pathOf(`${PICTURES}/Merolin`))).toEqual(['shot.jpg']);

  await phone.press('Preview: goal.mp4');
  await phone.see('Video');
  await phone.back();
  await phone.press('goal.mp4');
  await phone.press('Send');
  const message = await daniel.hears('NewMessage', told =>
    /바다 1\.jpg.*shot\.jpg.*goal\.mp4/.test(JSON.stringify(told)),
  );
  const download = async (name: string) =>
    Buffer.from(await (await fetch(`${server.url}/photo/${name}`)).arrayBuffer());
  const received = await download(message.content.files[0].url);
  // Where the photo was taken stays on the phone.
  expect([atSea, received].map(file => file.includes('WGS-84'))).toEqual([true, false]);
  expect(received).toHaveLength(atSea.length);
  const copies = readdirSync(android.pathOf(`${APP_FOLDER}/cache/files`), { recursive: true });
  expect(copies.filter(name => String(name).endsWith('바다 1.jpg'))).toEqual([]);
  await phone.back();

  await openTab(phone, 'My Vemo');
  for (const name of ['Settings', 'My Profile']) await phone.press(name);
  // Android's cropper would blacken a logo's transparent ground in a JPEG.
  for (const [picture, format] of [
    ['shot.jpg', 'jpeg'],
    ['logo.png', 'png'],
  ] as const) {
    for (const name of ['Photo', picture, 'Select']) await phone.press(name);
    await phone.see('Crop photo');
    await phone.settle();
    await phone.press('Done');
    const findCrop = () =>
      server.backend.db.one<{ name: string }>(
        'SELECT avatar AS name FROM people WHERE name = ? AND avatar LIKE ?',
        'Emma Clarke',
        `%${picture.slice(-4)}`,
      );
    const { name } = await phone.until('for the new picture', findCrop);
    expect(await sharp(await download(basename(name))).metadata()).toMatchObject({ width: 1000, height: 1000, format });
  }
});
