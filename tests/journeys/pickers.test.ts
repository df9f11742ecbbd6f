import type { Locator, Page } from '@playwright/test';
import { button, expect } from './app';
import { day, pickDay, turnWheel, wheel } from './pickers';
import { openChat } from './room';
import { expectTold, test } from './workshop';

/** One way of using the app: how a control is pressed, and how a wheel is turned to its next entry. */
interface Hand {
  press(control: Locator): Promise<void>;
  turn(control: Locator): Promise<void>;
}

async function middleOf(control: Locator) {
  await control.hover();
  const { x, y, width, height } = (await control.boundingBox())!;
  return { x: x + width / 2, y: y + height / 2, row: height / 3 };
}

const hands: Record<string, Hand> = {
  touch: {
    press: control => control.tap(),
    async turn(control) {
      const { x, y, row } = await middleOf(control);
      const device = await control.page().context().newCDPSession(control.page());
      // The events carry their own times, so the finger is slow and nothing is flung, however late they arrive.
      let timestamp = Date.now() / 1000 - 3;
      const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
        device.send('Input.dispatchTouchEvent', { type, touchPoints, timestamp: (timestamp += 0.5) });
      await touch('touchStart', { x, y });
      // The browser swallows the first 15 points of a drag.
      for (const up of [10, 20, row, row + 15]) await touch('touchMove', { x, y: y - up });
      await touch('touchEnd');
    },
  },
  mouse: {
    press: control => control.click(),
    async turn(control) {
      const { row } = await middleOf(control);
      await control.page().mouse.wheel(0, row);
    },
  },
  keyboard: { press: control => control.press('Space'), turn: control => control.press('ArrowUp') },
};

async function serveShop(page: Page) {
  const headers = { 'access-control-allow-origin': '*' };
  const answer = (data: object) => ({ headers, json: { code: 200, data } });
  const booking_times = ['12:00', '12:30', '13:00', '13:30', '14:00'].map(time => ({
    time,
    can_book: time !== '12:30',
  }));
  await page.route('**/booking/table-times', route => route.fulfill(answer({ booking_times, table_use_time: 90 })));
  await page.route('**/business-working-time', route =>
    route.fulfill(answer({ working_times: [{ start_time: '09:00', end_time: '21:00' }] })),
  );
}

for (const [name, hand] of Object.entries(hands)) {
  test(`every mode of the picker gives its result, by ${name}`, async ({ open }) => {
    const page = await open('Pickers');
    await serveShop(page);
    const dialog = page.getByRole('dialog');
    const march = (date: string) => hand.press(day(page, `03/${date}/2024`));
    const choose = (role: 'radio' | 'checkbox', label: string) =>
      hand.press(dialog.getByRole(role, { name: label, exact: true }));
    const sees = (text: string) => expect(dialog.getByText(text, { exact: true })).toBeVisible();

    async function turn(label: string, entry: string) {
      await hand.turn(wheel(page, label));
      await expect(wheel(page, label)).toHaveAttribute('aria-valuetext', entry);
    }

    async function pick(mode: string, steps: () => Promise<unknown>, ...result: unknown[]) {
      await hand.press(button(page, mode));
      await expect(dialog.locator(':focus')).toBeVisible();
      await steps();
      await hand.press(button(page, 'Select'));
      await expectTold(page, ...result);
      await expect(page.locator('[aria-modal]')).toHaveCount(0);
    }

    const inTurn =
      (...steps: (() => Promise<unknown>)[]) =>
      async () => {
        for (const step of steps) await step();
      };
    const days = (from: string, to: string) => ({ fromDate: `2024/03/${from}`, toDate: `2024/03/${to}` });

    await pick(
      'datepicker',
      inTurn(
        () => march('12'),
        () => turn('Hour', '10'),
        () => turn('Minute', '15'),
      ),
      '2024-03-12 10:15',
    );
    await pick('calendar', () => march('31'), '2024-03-31');
    await pick(
      'monthYear',
      inTurn(
        () => hand.press(button(page, 'Previous year')),
        () => choose('radio', 'August'),
      ),
      '2023-08-05',
    );
    await pick('time', () => turn('Minute', '15'), '09:15');
    await pick('time_minute', () => turn('Minute', '30'), '09:30');
    await pick('number_only', () => turn('Number', '04'), 4);
    await pick(
      'calendarBooking',
      inTurn(
        () => choose('checkbox', '12:00'),
        () => choose('checkbox', '13:30'),
      ),
      '2024-03-05 13:30',
      { startTime: '2024-03-05T03:00:00.000Z', endTime: '2024-03-05T04:30:00.000Z', tableUseTime: 90 },
    );
    await pick(
      'calendarTakeaway',
      inTurn(
        () => sees('09:00~21:00'),
        () => march('06'),
        () => turn('Hour', '10'),
      ),
      '2024-03-06 10:10',
    );
    await pick('rentByHour', () => choose('checkbox', '14:00'), '2024-03-05', {
      startTime: '2024-03-05 14:00',
      endTime: '2024-03-05 15:30',
    });
    await pick(
      'rentOneNight',
      inTurn(
        () => march('08'),
        () => sees('1 night(s)'),
      ),
      days('08', '09'),
    );
    await pick(
      'rentManyDays',
      inTurn(
        () => march('08'),
        () => march('11'),
        () => sees('3 night(s)'),
      ),
      days('08', '11'),
    );
    await pick(
      'holidayPayPicker',
      inTurn(
        () => march('14'),
        () => choose('radio', 'Only once'),
      ),
      days('14', '14'),
      { repeatType: 'ONCE' },
    );
    await pick('registerQueue', () => turn('Minute', '15'), '2024-03-05 09:15');
  });
}

test('the picker keeps to its limits, and refuses what is incomplete', async ({ open }) => {
  const page = await open('Pickers');
  await serveShop(page);
  const cancel = async () => {
    await button(page, 'Cancel').click();
    await expect(page.locator('[aria-modal]')).toHaveCount(0);
  };

  await button(page, 'datepicker').click();
  await expect(day(page, '03/03/2024')).toBeDisabled();
  await expect(page.getByRole('dialog').getByRole('button', { name: 'Previous month' })).toBeDisabled();
  await pickDay(page, '04/02/2024');
  await button(page, 'April 2024').click();
  await turnWheel(wheel(page, 'Year'), '2025');
  await turnWheel(wheel(page, 'Month'), 'February');
  await button(page, 'Agree').click();
  await day(page, '02/28/2025').click();
  await button(page, 'Select').click();
  await expectTold(page, '2025-02-28 09:10');

  await button(page, 'calendarBooking').click();
  await expect(page.getByRole('checkbox', { name: '12:30' })).toBeDisabled();
  await button(page, 'Select').click();
  await expect(page.getByText('Please choose a time for your booking.')).toBeVisible();
  await button(page, 'OK').click();
  await cancel();

  await button(page, 'Days of a task').click();
  await expect(button(page, 'Select')).toBeDisabled();
  await day(page, '03/21/2024').click();
  await button(page, 'Select').click();
  await button(page, 'OK').click();
  await expect(day(page, '03/21/2024')).toBeChecked();
});

test('a task is postponed with its hours and the reminder that was last chosen', async ({ open }) => {
  const page = await open('Pickers');
  const task = { id: 'task', time_data: { times: [{ start_time: '23:00' }] } };
  await page.route('**/calendar/event/detail', route =>
    route.fulfill({ headers: { 'access-control-allow-origin': '*' }, json: { code: 200, data: task } }),
  );
  await button(page, 'Hours of a task').click();
  // The only hour that is offered at any time of day.
  await expect(page.getByRole('checkbox', { name: '23:00' })).toBeChecked();
  await button(page, 'On Time').click();
  await turnWheel(wheel(page, 'Enable Notifications'), '30 Minutes Before');
  await page.getByRole('switch', { name: 'Enable Notifications' }).click();
  await expect(button(page, '30 Minutes Before')).toHaveCount(0);

  const [request] = await Promise.all([page.waitForRequest('**/event-time/update'), button(page, 'Postpone').click()]);
  expect(request.postDataJSON()).toEqual({
    event_id: 'task',
    times: [{ start_time: '23:00' }],
    is_alarm: false,
    is_delay: true,
    reminder_alarm_type: 'BEFORE_30_MINS',
  });
});

/** For each weekday, from Sunday on, how far from the left its days stand. */
const columns = (days: Locator) =>
  days.evaluateAll(elements => {
    const found: number[][] = [[], [], [], [], [], [], []];
    for (const element of elements) {
      const left = Math.round(element.getBoundingClientRect().left);
      const ofDay = found[new Date(element.getAttribute('aria-label')!).getDay()]!;
      if (!ofDay.includes(left)) ofDay.push(left);
    }
    return found;
  });

test('every day stands under its weekday, however wide the screen is', async ({ openAppAs }) => {
  const page = await openAppAs('emma');
  await openChat(page, 'Daniel Okafor');
  await button(page, 'Schedule message').click();
  const days = page.getByTestId('days').last().locator('[aria-checked]');
  for (const width of [360, 375, 384, 390, 393, 412, 428]) {
    await page.setViewportSize({ width, height: 800 });
    await expect(async () => {
      const found = await columns(days);
      expect(
        found.map(({ length }) => length),
        `${width} points`,
      ).toEqual([1, 1, 1, 1, 1, 1, 1]);
      expect(found.flat()).toEqual(found.flat().toSorted((a, b) => a - b));
    }).toPass();
  }
});
