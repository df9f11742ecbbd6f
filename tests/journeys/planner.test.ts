// The planner's rows, stepper and status editor, which no screen of the app shows yet.
import { button, expect } from './app';
import { expectTold, test, text } from './workshop';

test('rows show what is due, and the stepper moves', async ({ open }) => {
  const page = await open('Planner');
  for (const shown of ['D+2', 'D-2', 'Set time', '09:00', 'Postpone', 'Finished', 'Orange']) {
    await expect(text(page, shown)).toBeVisible();
  }
  await expect(page.getByRole('checkbox', { name: 'Training' })).toBeChecked();
  // A tap on the title must reach the row's button behind it. If it didn't, this click would wait in vain.
  await button(page, 'Book the physio').click({ position: { x: 100, y: 20 } });
  // In a row the current step, too, opens the dialog.
  await page.getByRole('button', { name: 'To do' }).first().click();
  await expectTold(page, 'Book the physio');
  await page.getByRole('button', { name: 'Redo' }).click();
  await expectTold(page, 'Pay the insurance');

  const stepper = page.getByTestId('stepper');
  await expect(stepper.getByRole('button', { name: 'Review' })).toBeDisabled();
  await stepper.getByRole('button', { name: 'Done' }).click();
  await stepper.getByRole('button', { name: 'Redo' }).click();
  await expect(stepper.locator('[aria-current]')).toHaveText('To do');

  await button(page, 'Edit an occurrence').click();
  await button(page, 'Edit this and future events').click();
  await expectTold(page, 'EVENT_AND_FUTURE');
  await button(page, 'Delete a head').click();
  await expect(page.getByRole('dialog', { name: 'Delete event' }).getByRole('button', { name: /^Delete/ })).toHaveText([
    'Delete only this event',
    'Delete all recurring events',
  ]);
});

test('statuses are added before the last, up to five, and saved without their temporary ids', async ({ open }) => {
  const page = await open('Planner');
  const editor = page.getByTestId('editor');
  const names = editor.getByRole('textbox', { name: 'Status name' });
  const posted: unknown[] = [];
  page.on('request', request => {
    if (request.url().endsWith('save-statuses')) posted.push(request.postDataJSON());
  });
  const saved = [
    { id: 'ready', name: 'To do', type: 'READY', color: '#0095FF' },
    { id: 'review', name: 'Review', type: '', character: 'RV', color: '#AA47BE' },
    { id: 'done', name: 'Done', type: 'DONE', character: 'OK', color: '#00A379' },
  ];
  await page.route('**/event-status/list', route =>
    route.fulfill({ headers: { 'access-control-allow-origin': '*' }, json: { code: 200, data: { statuses: saved } } }),
  );
  await expect(names.first()).not.toBeEditable();

  await button(page, 'Add New Status (2)').click();
  await expect(text(page, 'Status name is required')).toBeVisible();
  await button(page, 'Save').press('Enter');
  await names.nth(2).fill('Waiting');
  await editor.getByRole('radio', { name: '#60C5BD' }).click();
  await editor.getByRole('textbox', { name: 'Short' }).nth(2).pressSequentially('WAIT');
  await expect(async () => {
    await button(page, 'Add New Status (1)').click({ timeout: 1000 });
    await expect(names).toHaveCount(5, { timeout: 1000 });
  }).toPass();
  await expect(editor.getByRole('button', { name: /^Add New/ })).toHaveCount(0);
  await button(page, 'Delete').click();
  await expect(names).toHaveCount(4);

  await expect(async () => {
    await button(page, 'Save').click();
    expect(posted.length).toBeGreaterThan(0);
  }).toPass();
  const [{ statuses }] = posted as [{ statuses: { id?: string }[] }];
  expect(statuses.map(({ id }) => id)).toEqual(['ready', 'review', undefined, 'done']);
  expect(statuses[2]).toEqual({ name: 'Waiting', character: 'WA', color: '#60C5BD', position: 2 });
});
