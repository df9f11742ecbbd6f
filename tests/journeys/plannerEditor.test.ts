// The planner's editor: making, sharing and changing a task.
import type { Locator, Page } from '@playwright/test';
import type { PlannerItem } from '@/core/network/answers/planner';
import { Device } from '@server/tests/device';
import { button, expect, field, goOffline, loseAnswers, mainTab, test } from './app';
import { pickPictures, testPicture } from './pictures';
import { bubble, chooseOption, openChat, write } from './room';

/** Midnight, some days from today. */
function midnight(day: number) {
  const now = new Date();
  return new Date(now.getFullYear(), now.getMonth(), now.getDate() + day);
}

const cellName = (day: number) =>
  midnight(day).toLocaleDateString('en-US', { day: '2-digit', month: '2-digit', year: 'numeric' });

async function openPlanner(page: Page) {
  await mainTab(page, 'My Vemo').click();
  await button(page, 'Planner').click();
  await expect(button(page, 'To-do')).toBeVisible();
}

/** Presses a day in the month. The months beside it are there as well, and show some of the same days. */
async function openDay(page: Page, day: number) {
  const { width } = page.viewportSize()!;
  const list = page.getByRole('heading', { name: /^To-Do/ });
  const isInView = async (cell: Locator) => {
    const box = await cell.boundingBox();
    return !!box && box.x >= 0 && box.x < width;
  };
  await expect(async () => {
    const cells = await page.getByRole('button', { name: new RegExp(`^${cellName(day)}`) }).all();
    for (const cell of cells) {
      if (!(await list.isVisible()) && (await isInView(cell))) await cell.click({ timeout: 3000 });
    }
    await expect(list).toBeVisible({ timeout: 3000 });
  }).toPass();
}

const leave = (page: Page) => button(page, 'Back').click();

test('a task that is made offline reaches its watcher, who accepts it and finishes a subtask', async ({
  openAppAs,
}) => {
  const emma = await openAppAs('emma');
  await openPlanner(emma);
  const goOnline = await goOffline(emma);

  await button(emma, 'To-do').click();
  await field(emma, 'Write To-do').fill('Bake for the fair');
  await field(emma, 'Write detailed To-do 1').fill('Flour');
  await field(emma, 'Write detailed To-do 1').press('Enter');
  await emma.keyboard.type('Eggs');
  await expect(field(emma, 'Write detailed To-do 2')).toHaveValue('Eggs');
  await button(emma, 'Add').click();
  await emma.getByRole('checkbox', { name: 'Daniel Okafor' }).click();
  await button(emma, 'OK').click();
  await button(emma, 'Does not repeat').click();
  await emma.getByRole('radio', { name: 'Daily' }).click();
  await button(emma, 'Save').click();
  await expect(button(emma, 'Daily')).toBeVisible();
  await button(emma, 'Save').click();

  await openDay(emma, 1);
  await expect(button(emma, 'Bake for the fair')).toBeVisible();
  await goOnline();

  const daniel = await openAppAs('daniel');
  await openPlanner(daniel);
  await openDay(daniel, 1);
  await button(daniel, 'Bake for the fair').click();
  await button(daniel, 'Add to Planner').click();
  await expect(button(daniel, 'Add to Planner')).toBeHidden();
  // The first stepper is that of the task, the second that of the flour.
  await daniel.getByRole('button', { name: 'Done', exact: true }).nth(1).click();
  await expect(button(daniel, 'Redo')).toBeVisible();

  await button(emma, 'Bake for the fair').click();
  await expect(emma.getByTestId('accepted')).toBeVisible();
  await expect(button(emma, 'Redo')).toBeVisible();
});

/** A task of Emma's that repeats every day from today on. */
async function makeSeries(emma: Device): Promise<PlannerItem> {
  return emma.call('social/calendar/event/create', {
    event_type: 'TASK',
    title: 'Water the tomatoes',
    priority: 'A',
    from_date: midnight(0).toISOString(),
    to_date: new Date(midnight(1).getTime() - 1).toISOString(),
    repeat_type: 'EVERY_DAY',
    repeat_end_type: 'COUNT',
    repeat_count: 5,
  });
}

test('one day of a series is changed, and then all that follow', async ({ openAppAs, server }) => {
  await makeSeries(await new Device(server).signInAs('emma'));
  const page = await openAppAs('emma');
  await openPlanner(page);

  async function rename(day: number, title: string, choice: string) {
    await openDay(page, day);
    await button(page, 'Water the tomatoes').click();
    await field(page, 'Name').fill(title);
    await button(page, 'Save').click();
    await button(page, choice).click();
    await expect(button(page, title)).toBeVisible();
    await leave(page);
  }
  await rename(1, 'Water the roses', 'Edit this event only');
  await rename(3, 'Water the beans', 'Edit this and future events');

  for (const [day, title] of [
    'Water the tomatoes',
    'Water the roses',
    'Water the tomatoes',
    'Water the beans',
    'Water the beans',
  ].entries()) {
    await openDay(page, day);
    await expect(button(page, title)).toBeVisible();
    await leave(page);
  }
});

test('typing goes on undisturbed while the task changes elsewhere', async ({ openAppAs, server }) => {
  const other = await new Device(server).signInAs('emma');
  const { id } = await makeSeries(other);
  const page = await openAppAs('emma');
  await openPlanner(page);
  await openDay(page, 0);
  await button(page, 'Water the tomatoes').click();
  await field(page, 'Name').fill('');
  const text = field(page, 'Write To-do');
  await text.press('End');
  await text.pressSequentially(' and');
  await other.call('social/calendar/event/update', { event_id: id, name: 'Garden', title: 'Water nothing' });
  // What nobody is writing here is brought up to date.
  await expect(field(page, 'Name')).toHaveValue('Garden');
  await text.pressSequentially(' the beans');
  await expect(text).toHaveValue('Water the tomatoes and the beans');
});

test('a subtask and a photo that were saved without an answer are there once, and can be taken out', async ({
  openAppAs,
  server,
}) => {
  const other = await new Device(server).signInAs('emma');
  const [from_date, to_date] = [midnight(0), midnight(1)].map(day => day.toISOString());
  const cake = { event_type: 'TASK', title: 'Bake a cake', priority: 'A', from_date, to_date };
  const { id } = await other.call('social/calendar/event/create', { ...cake, check_list: [{ title: 'Flour' }] });
  const page = await openAppAs('emma');
  await openPlanner(page);
  await openDay(page, 0);
  await button(page, 'Bake a cake').click();
  await button(page, 'Write detailed To-do').click();
  await field(page, 'Write detailed To-do 2').fill('Eggs');
  await field(page, 'Write detailed To-do 3').fill('Sugar');
  await button(page, 'Add photo or video').click();
  await pickPictures(page, [await testPicture()]);

  const answerAgain = await loseAnswers(page, 'calendar/event/update');
  await Promise.all([page.waitForEvent('requestfailed'), button(page, 'Save').click()]);
  await answerAgain();
  // What has been saved comes back as news, together with what another device changes.
  await other.call('social/calendar/event/update', { event_id: id, name: 'Party' });
  await expect(field(page, 'Name')).toHaveValue('Party');
  await button(page, 'Delete Eggs').click();
  await Promise.all([page.waitForResponse('**/calendar/event/update'), button(page, 'Save').click()]);
  const { check_list, images } = await other.call('social/calendar/event/detail', { event_id: id });
  expect(check_list.map(({ title }: { title: string }) => title)).toEqual(['Flour', 'Sugar']);
  expect(images).toHaveLength(1);
});

test('a message becomes a task, which shows on its day', async ({ openAppAs }) => {
  const page = await openAppAs('emma');
  await openChat(page, 'The Clarkes');
  await write(page, 'Who brings the tent?');
  await chooseOption(bubble(page, 'Who brings the tent?'), 'Add to Planner');
  await button(page, 'Add To-Do').click();
  await expect(field(page, 'Write To-do')).toHaveValue('Who brings the tent?');
  await page.getByRole('radio', { name: /^S - / }).click();
  await button(page, 'Save').click();
  await expect(page.getByRole('heading', { name: /^To-Do \(/ })).toBeVisible();
  await expect(button(page, 'Who brings the tent?')).toBeVisible();
});
