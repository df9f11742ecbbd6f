/*
 * Fills in the forms for an open chat room and its profiles in a browser, with refused saves and
 * changes from elsewhere in between. The two steps of the first test share one page and one room,
 * so the settings step needs the room, the profile and the password that the creating step leaves
 * behind. A second device on the same account reads what the server has stored and changes it
 * behind the page's back. The second test sets up its room through calls and uses the page for the
 * admin's settings.
 */
import { createHash } from 'node:crypto';
import type { Page } from '@playwright/test';
import { personByKey } from '@server/seed/people';
import { ask, Device } from '@server/tests/device';
import { button, expect, field, fill, mainTab, test } from './app';
import { answer, showOptions } from './groupPages';
import { pickAndCrop } from './pictures';
import { messageField } from './room';

/**
 * Forms lie on top of one another, so a name can match a control in the form beneath too. The last
 * match is the one in the form opened latest.
 */
const toggle = (page: Page, name: string) => page.getByRole('switch', { name, exact: true }).last();
const choice = (page: Page, name: string) => page.getByRole('radio', { name, exact: true }).last();
/**
 * Joining by a direct call takes the MD5 digest in hexadecimal, not the typed text.
 */
const digest = (password: string) => createHash('md5').update(password).digest('hex');

/**
 * Presses once, after the time in which a button ignores a second press. Pressing until something comes of it could hit
 * the button of the form beneath, or get past a refusal.
 */
async function save(page: Page) {
  await page.waitForTimeout(400);
  await button(page, 'Save').click();
}

test('an open chat is made under a new profile, and its settings are changed', async ({ openAppAs, server }) => {
  const emma = await openAppAs('emma');
  const emmasOther = await new Device(server).signInAs('emma');
  // Asks the server anew at each call, so it shows what is stored at that moment. The search goes
  // by the beginning of the name because the room is renamed on the way, from Night Birds to Night
  // Owls.
  const room = async () =>
    (await emmasOther.call('chat/group/my-open-chat-groups')).groups.find(({ name }: { name: string }) =>
      name.startsWith('Night'),
    );

  async function failToSave(path: string) {
    // The server refuses one request to this path and then works again, so a plain `save`
    // afterwards goes through. The wait for the response starts together with the press; what is
    // checked next is then the form as the refusal left it.
    await ask(server, 'switch', { name: 'refused', value: 400, path, times: 1 });
    await Promise.all([emma.waitForResponse(`**/${path}`), save(emma)]);
  }

  await test.step('creating: the choices survive the pickers and a failed save', async () => {
    await emma
      .getByRole('tab', { name: /Community/ })
      .last()
      .click();
    await button(emma, 'New community').click();
    await button(emma, 'Save').click();
    await expect(emma.getByText('This field is required.')).toBeVisible();
    await expect(emma.getByText('Location cannot be empty!')).toBeAttached();
    await expect(emma.getByText(/or turn off “Show chat room on the map”/)).toBeInViewport();
    await fill(emma, { 'Community name': 'Night Birds', 'Max Participants': '123456' });
    await expect(field(emma, 'Max Participants')).toHaveValue('10,000');
    await toggle(emma, 'Show chat room on the map').click();
    await toggle(emma, 'Set Chat Room Password').click();
    await fill(emma, { Password: 'lyrebird', 'Re-enter password': 'lyrebird' });

    await button(emma, 'Add Multi-profile').click();
    await fill(emma, { 'Profile Name': 'Barn Owl' });
    await failToSave('profile-anonymous/create');
    await expect(field(emma, 'Profile Name')).toHaveValue('Barn Owl');
    await save(emma);
    await expect(choice(emma, 'Barn Owl')).toBeVisible();
    await choice(emma, 'Barn Owl').click();

    await button(emma, 'Edit').click();
    // The wait begins before the picture is picked, or a quick answer would be missed. Barn Owl is
    // chosen already, so the list is loaded again under a choice that has to last.
    const reloaded = emma.waitForResponse('**/get-list-profile-anonymous');
    await pickAndCrop(emma);
    await reloaded;
    await failToSave('group/create');
    await expect(choice(emma, 'Barn Owl')).toBeChecked();
    await save(emma);
    await expect(messageField(emma)).toBeVisible();
    // `toMatchObject` compares the length of arrays as well, so the profile has to be the one
    // member of the room.
    expect(await room()).toMatchObject({
      name: 'Night Birds',
      avatar: expect.not.stringContaining('emma'),
      settings: { is_has_password: true },
      members: [{ role: 'OWNER', user: { name: 'Barn Owl' } }],
    });
  });

  await test.step('settings: what is typed survives a message, and a new password survives the save', async () => {
    await showOptions(emma);
    await button(emma, 'Chat Room Settings').click();
    await expect(choice(emma, 'Barn Owl')).toBeChecked();
    await fill(emma, { 'Chat room name': 'Night Owls' });
    // The message changes the room while its settings are open. Night Owls is typed but not saved,
    // and is looked for again after the refused update further down.
    await ask(server, 'message', { from: personByKey('emma').id, group_id: (await room()).id, text: 'Hoot' });
    await expect(emma.getByText('Hoot').first()).toBeAttached();

    await button(emma, 'Set Entry Password').click();
    // Another device has changed the password, and no event has said so yet.
    await emma.route('**/group/detail', async route => {
      const response = await route.fetch();
      const { data, ...answer } = await response.json();
      const settings = { ...data.settings, password: 'from the tablet' };
      await route.fulfill({ response, json: { ...answer, data: { ...data, settings } } });
    });
    // This switch saves at once, without Save. The request must carry the password just read from
    // the server; the one typed at creation would undo the other device's change.
    const [posted] = await Promise.all([
      emma.waitForRequest('**/group/update'),
      toggle(emma, 'Set Chat Room Password').click(),
    ]);
    expect(posted.postDataJSON().settings).toEqual({ is_has_password: false, password: 'from the tablet' });
    await emma.unroute('**/group/detail');
    await expect(toggle(emma, 'Set Chat Room Password')).not.toBeChecked();
    await button(emma, 'Reset Password').click();
    const typed = emma
      .getByRole('dialog', { name: 'Set Password' })
      .getByPlaceholder('Enter password', { exact: true });
    await expect(typed, 'a browser would offer the account’s password').toHaveAttribute('autocomplete', 'off');
    await typed.fill('nightjar');
    await answer(emma, 'OK');
    await expect(toggle(emma, 'Set Chat Room Password')).toBeChecked();
    await button(emma, 'Back').click();

    await button(emma, 'Barn Owl').click();
    await fill(emma, { 'Profile Name': 'Tawny Owl' });
    await failToSave('profile-anonymous/update');
    await expect(field(emma, 'Profile Name')).toHaveValue('Tawny Owl');
    await save(emma);
    await expect(choice(emma, 'Tawny Owl')).toBeVisible();

    await choice(emma, personByKey('emma').name).click();
    await failToSave('group/update');
    await expect(field(emma, 'Chat room name')).toHaveValue('Night Owls');
    const { id: group_id, info } = await room();
    // Emma's other device changes the description while the form is still open. The save that
    // follows must bring the new name and profile without putting the old description back.
    await emmasOther.call('chat/group/update', { group_id, info: { ...info, description: 'We meet at dusk.' } });
    await save(emma);
    await expect(button(emma, 'Members')).toBeVisible();
    const saved = await room();
    expect(saved).toMatchObject({
      name: 'Night Owls',
      info: { description: 'We meet at dusk.' },
      members: [{ user: { name: personByKey('emma').name } }],
    });

    const jack = await new Device(server).signInAs('jack');
    const join = (password: string) =>
      jack.call('chat/member/join-open-chat', { group_id: saved.id, password: digest(password) });
    // The first password no longer opens the room and the reset one does, so saving the form
    // afterwards hasn't overwritten it.
    await expect(join('lyrebird')).rejects.toMatchObject({ code: 412 });
    await join('nightjar');
  });
});

test('an admin finds their own profile in the settings, and saving keeps it', async ({ openAppAs, server }) => {
  const [owner, admin] = [await new Device(server).signInAs('ruth'), await new Device(server).signInAs('jack')];
  const { id: group_id } = await owner.call('chat/group/create', {
    group_type: 'OPEN_CHAT',
    name: 'Bird Walks',
    info: { allow_anonymous_account: true },
  });
  const { id: profile_id } = (await admin.call('social/profile-anonymous/create', { name: 'Wren' })).profile_anonymous;
  // Jack joins under the profile, so the room knows him by `profile_id`; promoting him takes that
  // id and not the one of his account.
  await admin.call('chat/member/join-open-chat', { group_id, profile_id });
  await owner.call('chat/member/promote', { group_id, members: [profile_id] });

  const jack = await openAppAs('jack');
  await mainTab(jack, 'Community').click();
  await jack
    .getByRole('button', { name: /Bird Walks/ })
    .first()
    .click();
  await showOptions(jack);
  await button(jack, 'Chat Room Settings').click();
  await expect(choice(jack, 'Wren')).toBeChecked();
  const isAllowed = toggle(jack, 'Allow multi-profile');
  // Without other profiles allowed, the choice falls back to the account's own name. Allowing them
  // again has to bring Wren back before anything is saved.
  await isAllowed.click();
  await expect(choice(jack, personByKey('jack').name)).toBeChecked();
  await isAllowed.click();
  await expect(choice(jack, 'Wren'), 'switched off and on again, it would reveal him').toBeChecked();
  await fill(jack, { 'Chat room name': 'Bird Talks' });
  await save(jack);
  await expect(button(jack, 'Members')).toBeVisible();
  // The owner is in the list as well, hence `arrayContaining`. The same `member_id` shows that the
  // save left Jack under his profile, still an admin.
  expect(await owner.call('chat/group/detail', { group_id })).toMatchObject({
    name: 'Bird Talks',
    members: expect.arrayContaining([expect.objectContaining({ role: 'ADMIN', member_id: profile_id })]),
  });
});
