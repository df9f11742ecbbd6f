import type { Page } from '@playwright/test';
import { en } from '@/core/i18n/tables/en';
import { personByKey } from '@server/seed/people';
import type { RunningServer } from '@server/start';
import { ask, Device } from '@server/tests/device';
import { button, expect, field, goOffline, mainTab, pressUntil, test } from './app';
import { answer, openOptions, showOptions, tab } from './groupPages';
import { pickTime } from './pickers';
import { pickAndCrop, pickPictures, testPicture } from './pictures';
import { messageField, rowsWith, write } from './room';

const nameOf = (key: string) => personByKey(key).name;
const person = (page: Page, key: string) =>
  page
    .getByRole('button', { name: new RegExp(`${nameOf(key)}$`) })
    .and(page.locator(':not([aria-label])'))
    .last();

/** A chat as the back-end has it. */
async function chatOf(server: RunningServer, key: string, name: string) {
  const { groups } = await (await new Device(server).signInAs(key)).call('chat/group/list', {});
  return groups.find((group: { name: string }) => group.name === name);
}

test('an owner renames a group, and changes its pictures, its members and its working time', async ({
  openAppAs,
  server,
}) => {
  const [emma, daniel] = [await openAppAs('emma'), await openAppAs('daniel')];
  await openOptions(emma, 'Brunswick Rovers');
  await openOptions(daniel, 'Brunswick Rovers');

  await test.step('name, picture and cover', async () => {
    await emma.getByRole('button', { name: /^Change chat room name/ }).click();
    await field(emma, 'Change chat room name').fill('Team #1');
    await answer(emma, 'OK');
    await expect(daniel.getByRole('heading', { name: 'Team #1' }).last()).toBeVisible();
    await expect(daniel.getByRole('button', { name: /^Change (chat room name|cover)/ })).toHaveCount(0);

    await button(emma, 'Choose a picture').click();
    await pickAndCrop(emma);
    await expect.poll(async () => (await chatOf(server, 'emma', 'Team #1')).avatar).toMatch(/^http/);
    await button(emma, 'Change cover').click();
    await pickPictures(emma, [await testPicture('pitch.jpg')]);
    await expect(daniel.getByTestId('bg_chat_option')).toHaveCount(0);
  });

  await test.step('remove, promote and add', async () => {
    await button(emma, 'Members').click();
    await expect(emma.getByText('6 member(s)').last()).toBeVisible();
    await person(emma, 'omar').click();
    await emma.getByRole('dialog').getByRole('button', { name: 'Remove', exact: true }).click();
    await expect(emma.getByText(/^Remove .* from this chat room/)).toBeVisible();
    await answer(emma, 'Remove');
    await expect(emma.getByText('5 member(s)').last()).toBeVisible();

    await person(emma, 'daniel').click();
    await button(emma, 'Change Permissions').click();
    await expect(emma.getByRole('radio')).toHaveCount(2);
    await emma.getByRole('radio', { name: /^Admin/ }).click();
    await answer(emma, 'Apply');
    await expect(daniel.getByRole('button', { name: /^Change chat room name/ })).toBeVisible();

    await button(emma, 'Add member to group').click();
    await emma.getByRole('checkbox', { name: nameOf('minji') }).click();
    await expect(emma.getByRole('checkbox', { name: nameOf('daniel') })).toHaveCount(0);
    await button(emma, 'OK').click();
    await expect(emma.getByText('6 member(s)').last()).toBeVisible();
    await expect(person(emma, 'minji')).toBeVisible();
    await expect(person(emma, 'omar')).toHaveCount(0);
    await button(emma, 'Back').click();
  });

  await test.step('working time over midnight, in India', async () => {
    await button(emma, 'Active Time OFF').click();
    await emma.getByRole('switch').click();
    await button(emma, 'Start Time 08:00').click();
    await pickTime(emma, '18:00');
    await answer(emma, 'Select');
    await expect(emma.getByText('Start and end time must be different.')).toBeVisible();
    await button(emma, 'Start Time 08:00').click();
    await pickTime(emma, '22:00');
    await answer(emma, 'Select');
    await emma.getByRole('button', { name: /GMT \+9/ }).click();
    await field(emma, 'Enter search term...').fill('India');
    await emma.getByRole('radio', { name: /^India/ }).click();
    // Meanwhile she gives the weekends off on another device.
    const tablet = await new Device(server).signInAs('emma');
    const workdays = { start_time: '08:00', end_time: '18:00', days_of_week: [0, 1, 2, 3, 4], country_code: 'KR' };
    const { id: group_id } = await chatOf(server, 'emma', 'Team #1');
    await tablet.call('chat/group/update', { group_id, settings: { working_times: [workdays] } });
    await button(emma, 'Apply').click();
    await expect(button(daniel, 'Active Time 22:00 ~ 18:00')).toBeVisible();
    expect((await chatOf(server, 'emma', 'Team #1')).settings.working_times).toMatchObject([
      { tz: 5.5, country_code: 'IN', days_of_week: workdays.days_of_week },
    ]);
  });

  await test.step('a member’s page, and leaving', async () => {
    await person(daniel, 'emma').click();
    await expect(button(daniel, 'Call')).toBeVisible();
    await expect(button(daniel, 'Manage member')).toHaveCount(0);
    await tab(daniel, 'Media').click();
    await expect(tab(daniel, 'Photo')).toHaveAttribute('aria-selected', 'true');
    await button(daniel, 'Back').click();
    await button(daniel, 'Leave').click();
    await expect(daniel.getByText('Are you sure you want to leave Team #1?')).toBeVisible();
    let release = () => {};
    const isReleased = new Promise<void>(resolve => (release = resolve));
    await daniel.route('**/member/leave', async route => {
      const response = await route.fetch();
      await isReleased;
      await route.fulfill({ response });
    });
    await answer(daniel, 'Confirm');
    await expect(person(emma, 'daniel')).toHaveCount(0);
    // The room beneath already knows, but who leaves sees this page as it was until the main screen opens.
    await expect(daniel.getByText(/You’re not in this chat/)).toHaveCount(1);
    await expect(button(daniel, 'Leave')).toBeVisible();
    release();
    await expect(mainTab(daniel, 'Chat')).toBeVisible();
  });
});

test('the owner of an open chat isolates a member and lets them back', async ({ openAppAs, server }) => {
  const owner = await new Device(server).signInAs('emma');
  const { id: group_id } = await owner.call('chat/group/create', {
    group_type: 'OPEN_CHAT',
    name: 'Bird Walks',
    info: { allow_anonymous_account: true },
  });
  for (const key of ['omar', 'jack']) {
    await (await new Device(server).signInAs(key)).call('chat/member/join-open-chat', { group_id });
  }
  const emma = await openAppAs('emma');
  await emma
    .getByRole('tab', { name: /Community/ })
    .last()
    .click();
  await emma
    .getByRole('button', { name: /Bird Walks/ })
    .first()
    .click();
  await showOptions(emma);

  await person(emma, 'omar').click();
  await button(emma, 'Manage member').click();
  await button(emma, 'Change Permissions').click();
  await emma.getByRole('radio', { name: /^Inactive Member/ }).click();
  await answer(emma, 'Apply');
  const omarsRole = async () =>
    (await chatOf(server, 'emma', 'Bird Walks')).members.find(
      ({ member_id }: { member_id: string }) => member_id === personByKey('omar').id,
    ).role;
  await expect.poll(omarsRole).toBe('ISOLATED');
  await ask(server, 'message', { from: personByKey('omar').id, group_id, text: 'Buy my boots' });
  await expect(rowsWith(emma, 'Buy my boots')).toBeVisible();
  expect(JSON.stringify(await chatOf(server, 'jack', 'Bird Walks'))).not.toContain('Buy my boots');

  await button(emma, 'Back').click();
  await button(emma, 'Inactive Members').click();
  await button(emma, 'Cancel').click();
  await answer(emma, 'Confirm');
  await expect(button(emma, 'Cancel')).toHaveCount(0);
  expect(await omarsRole()).toBe('MEMBER');
});

test('a personal chat’s page starts a group with the other person, blocks them, and closes on a swipe', async ({
  openAppAs,
}) => {
  const emma = await openAppAs('emma');
  await openOptions(emma, nameOf('daniel'));
  await button(emma, 'Add').click();
  await expect(emma.getByRole('checkbox', { name: nameOf('daniel') })).toBeChecked();
  await button(emma, 'Back').click();

  await button(emma, 'Block').click();
  await answer(emma, 'Confirm');
  await expect(emma.getByText('Blocked Members')).toBeVisible();
  await expect(emma.getByRole('button', { name: /^(Block|Vote)$/ })).toHaveCount(0);

  const touch = await emma.context().newCDPSession(emma);
  async function swipe(right: number, down: number) {
    await touch.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x: 100, y: 500 }] });
    for (const part of [0.25, 0.5, 0.75, 1]) {
      const touchPoints = [{ x: 100 + right * part, y: 500 + down * part }];
      await touch.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints });
    }
    await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  }
  await swipe(200, 10);
  await expect(tab(emma, 'Message')).toHaveAttribute('aria-selected', 'true');
});

test('the pages of a chat that hasn’t begun know whose it is, and lead back to it', async ({ openAppAs }) => {
  const jack = await openAppAs('jack');
  await mainTab(jack, 'Friends').click();
  await button(jack, `Message: ${nameOf('omar')}`).click();
  const inRoom = async (isBegun: boolean) => {
    await expect(messageField(jack)).toBeVisible();
    await expect(jack.getByRole('heading', { name: nameOf('omar') }).last()).toBeVisible();
    await expect(button(jack, 'Turn notifications off')).toHaveCount(isBegun ? 1 : 0);
  };
  await inRoom(false);
  await tab(jack, 'Blog').click();
  await tab(jack, 'Message').click();
  await inRoom(false);

  await tab(jack, 'Option').click();
  await button(jack, 'Media').click();
  await button(jack, 'Back').click();
  await expect(jack.getByRole('heading', { name: nameOf('omar') }).last()).toBeVisible();
  await expect(button(jack, 'Block')).toBeVisible();
  await expect(button(jack, 'Members')).toHaveCount(0);
  await tab(jack, 'Message').click();
  await write(jack, 'Coming on Sunday?');
  await inRoom(true);
  await showOptions(jack);
});

test('a memo is made, and what is typed into its form survives a message', async ({ openAppAs, server }) => {
  const emma = await openAppAs('emma');
  await mainTab(emma, 'Chat').click();
  await emma.getByRole('tab', { name: 'Chat myself' }).click();
  await pressUntil(button(emma, 'New memo'), field(emma, 'Memo name'));
  await field(emma, 'Memo name').fill('Books');
  await button(emma, 'Save').click();
  await expect(emma.getByText('Please select an icon.')).toBeVisible();
  await emma.getByRole('radio', { name: 'book' }).click();
  await pressUntil(button(emma, 'Save'), emma.getByRole('heading', { name: 'Books' }));

  await pressUntil(button(emma, 'Edit'), field(emma, 'Memo name'));
  await expect(emma.getByRole('radio', { name: 'book' })).toBeChecked();
  await field(emma, 'Memo name').fill('Novels');
  const { id: group_id } = await chatOf(server, 'emma', 'Books');
  await ask(server, 'message', { from: personByKey('emma').id, group_id, text: 'From the other phone' });
  await expect(emma.getByText('From the other phone').first()).toBeAttached();
  await expect(field(emma, 'Memo name')).toHaveValue('Novels');
  await pressUntil(button(emma, 'Save'), emma.getByRole('heading', { name: 'Novels' }));
});

test('offline, a form that can’t be saved stays as it is; then the page shows what was missed', async ({
  openAppAs,
  server,
}) => {
  const emma = await openAppAs('emma');
  const failure = emma.getByText(/the server. Please try again/);
  const isSeen = async () => {
    await expect(failure).toBeVisible();
    await expect(failure).toHaveCount(0);
  };
  await openOptions(emma, 'Brunswick Rovers');
  // Only then is it known that the group is hers.
  await expect(button(emma, 'Change cover')).toBeVisible();
  await button(emma, 'Active Time OFF').click();
  await emma.getByRole('switch').click();
  let goOnline = await goOffline(emma);
  await button(emma, 'Apply').click();
  await isSeen();
  await expect(emma.getByRole('switch')).toBeChecked();
  await button(emma, 'Back').click();
  await answer(emma, 'OK');

  const rename = emma.getByRole('button', { name: /^Change chat room name/ });
  await rename.click();
  await field(emma, 'Change chat room name').fill('Rovers United');
  await answer(emma, 'OK');
  await isSeen();
  await rename.click();
  await expect(field(emma, 'Change chat room name')).toHaveValue('Rovers United');
  await answer(emma, 'Cancel');

  const { id: group_id } = await chatOf(server, 'emma', 'Brunswick Rovers');
  const phone = await new Device(server).signInAs('emma');
  await phone.call('chat/group/update', { group_id, name: 'Rovers' });
  await phone.call('chat/member/remove', { group_id, members: [personByKey('omar').id] });
  await goOnline();
  await expect(emma.getByRole('heading', { name: 'Rovers', exact: true }).last()).toBeVisible();
  await expect(person(emma, 'omar')).toHaveCount(0);

  await pressUntil(button(emma, 'Back'), messageField(emma));
  await button(emma, 'Back').click();
  await emma.getByRole('tab', { name: 'Chat myself' }).click();
  await emma.getByRole('button', { name: /^Shopping/ }).click();
  await pressUntil(button(emma, 'Edit'), field(emma, 'Memo name'));
  await field(emma, 'Memo name').fill('Groceries');
  goOnline = await goOffline(emma);
  await button(emma, 'Save').click();
  await isSeen();
  await goOnline();
  await pressUntil(button(emma, 'Save'), emma.getByRole('heading', { name: 'Groceries' }));
});

test('a business changes its consultants and ends a chat, which the customer reopens and deletes', async ({
  openAppAs,
  server,
}) => {
  const customer = await new Device(server).signInAs('sunja');
  await customer.call('social/account/update-target-language', { target_language: 'en' });
  // Open at any hour.
  server.backend.db.update('folders', { settings: '{}' }, 'id = ?', 'folder-bakery');
  const request = { group_type: 'SUPPORT_FOLDER', parent_id: 'folder-bakery', name: 'Rye loaf' };
  const { id: group_id } = await customer.call('chat/group/create', request);
  await ask(server, 'message', { from: customer.uid, group_id, text: 'Two for Friday?' });
  const status = async () => (await chatOf(server, 'sunja', 'Rye loaf'))?.status;
  const [daniel, sunja] = [await openAppAs('daniel'), await openAppAs('sunja')];

  await test.step('the picker opens with the consultants that were chosen before', async () => {
    await mainTab(daniel, 'Chat').click();
    await daniel.getByRole('tab', { name: /Bakery/ }).click();
    await button(daniel, 'Edit Folder').click();
    const consultant = (key: string) => daniel.getByRole('checkbox', { name: nameOf(key) });
    await pressUntil(button(daniel, 'Add Agent'), consultant('emma'));
    await consultant('emma').click();
    await button(daniel, 'OK').click();
    await expect(consultant('emma')).toHaveCount(0);
    await pressUntil(button(daniel, 'Add Agent'), consultant('emma'));
    await expect(consultant('emma')).toBeChecked();
    await pressUntil(button(daniel, 'Back'), daniel.getByText('All entered information will be lost'));
    await answer(daniel, 'OK');
    await expect(button(daniel, 'Edit Folder')).toBeVisible();
  });

  await test.step('the business ends the chat', async () => {
    await daniel
      .getByRole('button', { name: /Two for Friday/ })
      .first()
      .click();
    await showOptions(daniel);
    await expect(daniel.getByRole('button', { name: /^(Leave|Delete Chat Room)$/ })).toHaveCount(0);
    // The hours are the folder's.
    await daniel.getByRole('button', { name: /^Active Time/ }).click();
    await expect(button(daniel, 'Add Agent')).toBeVisible();
    await pressUntil(button(daniel, 'Back'), button(daniel, 'Close chat room'));
    await button(daniel, 'Close chat room').click();
    await answer(daniel, 'Close chat room');
    await expect(button(daniel, 'Members')).toHaveCount(0);
    await expect.poll(status).toBe('TEMPORARILY_FINISHED');
  });

  await test.step('the customer reopens it, asks the baker to be her friend, and deletes it', async () => {
    await openOptions(sunja, 'Rye loaf');
    await button(sunja, 'Vote').click();
    await answer(sunja, 'Reopen');
    await expect.poll(status).toBe('ACTIVE');

    await button(sunja, 'Members').click();
    const befriend = button(sunja, `Add friend: ${nameOf('daniel')}`);
    await befriend.click();
    await expect(befriend).toHaveCount(0);
    await button(sunja, 'Back').click();

    await button(sunja, 'Delete Chat Room').click();
    await answer(sunja, 'Confirm');
    await expect(sunja.getByText('Rye loaf')).toHaveCount(0);
    expect(await status()).toBeUndefined();
  });
});

test('the option page counts shared photos, previews twenty, and drops recalled ones', async ({
  openAppAs,
  server,
}) => {
  const other = await new Device(server).signInAs('emma');
  const { id: group_id } = await other.call('chat/group/create', { group_type: 'NORMAL', name: 'Snaps' });
  const share = (count: number) => {
    const files = Array.from({ length: count }, (_, i) => ({ url: `photo-${i}.jpg`, file_type: 'image/jpeg' }));
    return other.call('chat/message/send', { group_id, type: 'MEDIA', content: { files } });
  };
  await share(20);
  const { message_id } = await share(3);

  const emma = await openAppAs('emma');
  await openOptions(emma, 'Snaps');
  const viewMore = button(emma, en.title_chat_option_view_more.replace('%s', '3'));
  await expect(button(emma, `${en.title_chat_option_media} (23)`)).toBeVisible();
  await expect(button(emma, en.title_chat_option_file)).toBeVisible();
  await expect(viewMore).toBeAttached();
  await other.call('chat/message/recall', { group_id, message_id });
  await expect(button(emma, `${en.title_chat_option_media} (20)`)).toBeVisible();
  await expect(viewMore).toHaveCount(0);
});
