// The planner's items in the calendar that a date vote opens.
import { Device } from '@server/tests/device';
import { button, expect, test } from './app';
import { day } from './pickers';
import { openChat } from './room';

test('the calendar shows the items of a first sync without being touched', async ({ openAppAs, server }) => {
  const emma = await new Device(server).signInAs('emma');
  const plan = (title: string, date: string, more: object) =>
    emma.call('social/calendar/event/create', {
      title,
      from_date: new Date(`${date}T00:00:00.000+09:00`),
      to_date: new Date(`${date}T23:59:59.999+09:00`),
      ...more,
    });
  server.backend.db.run('DELETE FROM planner_series');
  await plan('Book the bus', '2090-06-10', { event_type: 'TASK', priority: 'S', check_list: [{ title: 'Ask Omar' }] });
  for (const title of ['Breakfast', 'Lunch', 'Match', 'Party'])
    await plan(title, '2090-06-10', { event_type: 'EVENT' });
  await plan('Rest', '2090-06-12', { event_type: 'EVENT' });

  const page = await openAppAs('emma');
  // The planner remembers the day of its first start, and the vote form fetches that day's year.
  await page.addInitScript(() => localStorage.removeItem('vemochat/Vererizi-Store/vererizi-storage'));
  await page.clock.setSystemTime('2090-06-10T12:00:00+09:00');
  await page.reload();
  await openChat(page, 'Brunswick Rovers');
  await page.getByRole('tab', { name: 'Option' }).last().click();
  await page.getByRole('button', { name: /^Vote/ }).last().click();
  for (const name of ['Add', 'Add vote', 'Select date', 'Apply', 'Option 1: Select date'])
    await button(page, name).click();

  const busyDay = day(page, '06/10/2090');
  await expect(busyDay).toHaveText('10+2');
  await expect(busyDay.getByTestId('dot')).toHaveCount(3);
  await expect(busyDay.getByTestId('dot').first()).toHaveCSS('background-color', 'rgb(210, 1, 0)');
  await expect(button(page, 'Book the bus')).toBeVisible();

  await day(page, '06/12/2090').click();
  await expect(button(page, 'Rest')).toBeVisible();
  await expect(button(page, 'Book the bus')).toHaveCount(0);
});
