import { button, expect, test } from './app';
import { openChat, rowsWith } from './room';

test('a place is read anew and precisely, and the other person sees the point that was sent', async ({ openAppAs }) => {
  const emma = await openAppAs('emma', { permissions: ['geolocation'] });
  await emma.context().setGeolocation({ latitude: -37.76712, longitude: 144.96234 });
  await openChat(emma, 'Daniel');
  const readings = await emma.evaluateHandle(() => {
    const asked: (PositionOptions | undefined)[] = [];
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

  await emma.context().setGeolocation({ latitude: 10, longitude: 10 });
  await card.click();
  await emma.getByRole('dialog').getByRole('button', { name: 'Send' }).click();

  const daniel = await openAppAs('daniel');
  await openChat(daniel, 'Emma');
  await expect(rowsWith(daniel, 'My location')).toContainText('-37.76712, 144.96234');
});
