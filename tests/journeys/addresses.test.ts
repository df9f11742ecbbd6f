/*
 * Follows one shipping address from the form over the map into a chat, and then tries the choice
 * of areas by itself in the workshop. Beside the page, a second device signed in as the same
 * person reads what the server has stored and changes it behind the page's back. The steps of the
 * first test build on each other: the address made in the first is changed in the next two and
 * sent in the last, so they can't be reordered or run alone.
 */
import { Device } from '@server/tests/device';
import { button, expect, field, fill, loseAnswers, mainTab, test } from './app';
import { openChat, rowsWith } from './room';
import { expectTold, test as workshop } from './workshop';

test('an address is picked on the map, changed without moving, made the default, and sent without its door code', async ({
  openAppAs,
  server,
}) => {
  // Where the device is, far from the place that is searched for. If the map fell back on the
  // position of the device, the latitude would be about 37.56 and not 16.07.
  const elsewhere = { latitude: 37.5606, longitude: 126.9256 };
  const emma = await openAppAs('emma', { permissions: ['geolocation'] });
  await emma.context().setGeolocation(elsewhere);
  const other = await new Device(server).signInAs('emma');
  // Asks the server anew on each call, so it can be polled. Gives undefined as long as there is no
  // address with this name.
  const mai = async () => {
    const { addresses } = await other.call('social/address/list');
    return addresses.find((address: { full_name: string }) => address.full_name === 'Mai');
  };
  await mainTab(emma, 'My Vemo').click();
  await button(emma, 'Shipping address').click();
  await expect(emma.getByText('Address (2/5)')).toBeVisible();

  await test.step('a new one: nothing is sent until all is there', async () => {
    await button(emma, 'Add address').click();
    // Makes the code a required field, which is what the first attempt to save then fails on.
    await emma.getByRole('radio', { name: 'Enter building entry code' }).click();
    await button(emma, 'Save').click();
    await expect(emma.getByText('Password is required')).toBeVisible();

    await fill(emma, { Name: 'Mai', 'Building entry/elevator code': '#4711' });
    await emma.getByRole('button', { name: /^Delivery address/ }).click();
    await button(emma, 'Search address').click();
    await field(emma, 'Search address').fill('Da Nang');
    await emma.getByRole('button', { name: /^Da Nang/ }).click();
    await expect(emma.getByText(/^Da Nang/).last()).toBeVisible();
    await field(emma, 'Detailed address').fill('The house with the crabs');
    // The first Save only takes the place over into the form, where the detailed address must
    // appear. The second one sends the form.
    await button(emma, 'Save').click();
    await expect(field(emma, 'Detailed address')).toHaveValue('The house with the crabs');
    await button(emma, 'Save').click();
    await expect(emma.getByText('Address (3/5)')).toBeVisible();
  });

  const created = await mai();
  // Kept to compare with after the next step, where the map is opened again.
  const { latitude, longitude } = created;
  expect(created).toMatchObject({ is_default: false, note: { needPassCode: true, passCode: '#4711' } });
  // One decimal allows a difference of less than 0.05, so from about 16.02 to 16.12. The search
  // needn't hit an exact point.
  expect(latitude).toBeCloseTo(16.07, 1);

  await test.step('a look at the map leaves the place where it was', async () => {
    await emma.getByRole('button', { name: /^Mai/ }).click();
    // Meanwhile she corrects the number on another device.
    const phone_number = '+61491570157';
    // The form on the page was opened before this and still shows the old number. Its own save
    // further down must not bring that number back.
    await other.call('social/address/update', { ...created, address_id: created.id, phone_number });
    await emma.getByRole('button', { name: /^Delivery address/ }).click();
    await expect(button(emma, 'Search address')).toBeVisible();
    await field(emma, 'Detailed address').fill('The house with the boat');
    await button(emma, 'Save').click();
    await emma.getByRole('switch', { name: 'Set as default address' }).click();
    await button(emma, 'Save').click();
    await expect(emma.getByText(/the boat$/)).toBeVisible();
    const moved = { detail_address: 'The house with the boat', is_default: true, phone_number };
    // Three things in one: the changes made on the page have arrived, the number from the other
    // device has survived, and the coordinates are exactly those from before, though the map was
    // open.
    expect(await mai()).toMatchObject({ ...moved, latitude, longitude });
  });

  await test.step('a number that was saved without an answer can be put back', async () => {
    await emma.getByRole('button', { name: /^Mai/ }).click();
    // From here on the server does its work, but the page doesn't hear of it. The poll below
    // therefore asks the server and not the page.
    const answerAgain = await loseAnswers(emma, 'address/update');
    await field(emma, 'Phone number').fill('0491 570 158');
    await button(emma, 'Save').click();
    await expect.poll(mai).toMatchObject({ phone_number: '+61491570158' });
    await answerAgain();
    // The same number that the form was opened with, +61491570157, here without its leading zero.
    // A form that compares only with its first values would see no change and send nothing, and
    // the server would keep the number ending in 158.
    await field(emma, 'Phone number').fill('491570157');
    await button(emma, 'Save').click();
    await expect.poll(mai).toMatchObject({ phone_number: '+61491570157' });
    await button(emma, 'Back').click();
  });

  await test.step('into a chat goes what the others need', async () => {
    await openChat(emma, 'Daniel');
    await button(emma, 'Attach').click();
    await button(emma, 'Address').click();
    // Chosen without a click, because it was made the default two steps before.
    await expect(emma.getByRole('radio', { name: /^Mai/ })).toBeChecked();
    await button(emma, 'Continue').click();
    await expect(rowsWith(emma, /the boat/)).toBeVisible();
    const daniel = await new Device(server).signInAs('daniel');
    // The id of a chat between two is both uids, sorted and joined by "&", so it comes out the
    // same from either side.
    const groupId = [other.uid, daniel.uid].sort().join('&');
    const sent = async () => {
      const { messages } = await daniel.call('chat/message/list', { group_id: groupId });
      return messages.find((message: { type: string }) => message.type === 'ADDRESS');
    };
    // Waits until the message has reached Daniel, whose device does the reading. Only then does
    // the next check mean something, as it needs a message to look through.
    await expect.poll(sent).toMatchObject({ content: { data: { full_name: 'Mai' } } });
    // Looks through the whole message as text, so the code is found wherever it might be nested,
    // as a value or by the name of its field.
    expect(JSON.stringify(await sent())).not.toMatch(/4711|passCode/i);
  });
});

workshop('an area is chosen among thousands of suburbs, and nothing can’t be applied', async ({ open }) => {
  const page = await open('Areas');
  // The exact name keeps a suburb from matching others that merely contain it.
  const box = (name: string) => page.getByRole('checkbox', { name, exact: true });
  await button(page, 'AU').click();
  await page.getByRole('tab', { name: 'New South Wales' }).click();
  await expect(box('Abbotsford')).toBeChecked();
  // Everything is chosen at the start, so the first press on the box for the whole state clears
  // it.
  await box('All of New South Wales').click();
  await expect(box('Abbotsford')).not.toBeChecked();
  await button(page, 'Apply').click();
  await expect(page.getByText('Please select an area.')).toBeVisible();

  await box('Abbotsford').click();
  await box('Abbotsbury').click();
  await button(page, 'Apply').click();
  // Some of the suburbs are told as a number, here 2. The whole state is told as 'all', not as the
  // count of its suburbs.
  await expectTold(page, [['New South Wales', 2]]);
  // With only two chosen, the same box now fills up the rest, where before it cleared them.
  await box('All of New South Wales').click();
  await button(page, 'Apply').click();
  await expectTold(page, [['New South Wales', 'all']]);
});
