import { readDay, setEventListByDate, storedDays } from './dayLists';
import { inPlannerTurn } from './plannerTurn';

/**
 * Takes the birthdays of people who don't show them any more off all days. A sync alone wouldn't: a back-end may leave
 * out a day on which nothing else stands.
 */
export async function removeBirthdays(userIds: ReadonlySet<string>): Promise<void> {
  if (userIds.size === 0) return;
  const remove = async () => {
    for (const day of storedDays()) {
      const entry = readDay(day);
      const birthdays = entry?.birthdays?.filter(({ id }) => !userIds.has(id));
      if (birthdays?.length !== entry?.birthdays?.length) setEventListByDate(day, { ...entry, birthdays });
    }
  };
  // After a sign-out there are no days left.
  await inPlannerTurn(remove).catch(() => {});
}
