/*
 * Reports a group from its options twice: once to the end, checked against the reports table, and
 * once with the request cut off. The second pass shows that the sheet keeps its text after a
 * failure, so the same report can be sent again.
 */
import { button, expect, pressUntil, test } from './app';
import { answer, openOptions } from './groupPages';

test('a group is reported with its reason and details; one that is lost says so and stays', async ({
  openAppAs,
  server,
}) => {
  const page = await openAppAs('daniel');
  await openOptions(page, 'Saturday Market');
  const sheet = page.getByRole('dialog');
  const reason = (name: string) => sheet.getByRole('radio', { name });
  const openSheet = () => pressUntil(page.getByRole('button', { name: /^Report/ }).first(), reason('Hate Speech'));

  await openSheet();
  await expect(button(page, 'Report')).toBeDisabled();
  await reason('Other Issues').click();
  await sheet.getByRole('textbox').fill('Sells stolen bicycles');
  await answer(page, 'Report');
  await expect
    .poll(() => server.backend.db.all('SELECT report_type, reason, content FROM reports'))
    .toEqual([{ report_type: 'GROUP', reason: 'other', content: 'Sells stolen bicycles' }]);

  await page.route('**/report/create', route => route.abort());
  await openSheet();
  // Reopened after a sent report, the sheet has to start without a reason.
  await expect(button(page, 'Report')).toBeDisabled();
  await reason('Other Issues').click();
  await sheet.getByRole('textbox').fill('And tandems');
  await button(page, 'Report').click();
  await expect(page.getByText('Cannot reach the server. Please try again later.')).toBeVisible();
  // Requests stay cut off until this, so it has to come before the second answer.
  await page.unroute('**/report/create');
  await expect(sheet.getByRole('textbox')).toHaveValue('And tandems');
  await answer(page, 'Report');
});
