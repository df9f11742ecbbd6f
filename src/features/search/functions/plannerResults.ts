import type { FoundBirthday, FoundHoliday, PlannerItem, PlannerSearchAnswer } from '@/core/network/answers/planner';
import { includeText } from '@/core/utils/text';
import type { ProfileItem } from '@/features/friends/data/observeProfiles';
import { personSearch } from '@/features/friends/functions/typedForms';
import { getFriendshipName } from '@/features/people/functions/userDisplayName';

/** How many results of a kind the page of all kinds shows. */
export const PREVIEW_LENGTH = 3;

const NOTHING: PlannerSearchAnswer = { birthdays: [], holidays: [], events: [], tasks: [] };

/**
 * The answer, if there is one, with the birthdays of all people in whose names the text occurs. A server may compare only
 * the names that they have given themselves, and not those under which their birthdays stand in the planner. Not every
 * friend's birthday is stored here.
 */
export function withBirthdays(
  answer: PlannerSearchAnswer | undefined,
  friends: readonly ProfileItem[],
  textSearch: string,
): PlannerSearchAnswer {
  const { birthdays, ...rest } = answer ?? NOTHING;
  const isFound = personSearch(textSearch);
  const stored = friends
    .filter(({ birthday }) => birthday)
    .filter(friend => isFound([getFriendshipName(friend), friend.user?.contact_name, friend.user?.name], undefined))
    .map(({ id, user }) => ({ id, user }));
  const others = birthdays.filter(({ id }) => !stored.some(known => known.id === id));
  return { ...rest, birthdays: [...stored, ...others.filter(({ user }) => includeText(user?.name, textSearch))] };
}

/** The part of a planner answer that is shown. The server has matched the items; holidays are matched again by their names. */
export function narrowPlannerAnswer(
  textSearch: string,
  isPreview: boolean,
  answer: PlannerSearchAnswer = NOTHING,
): PlannerSearchAnswer {
  if (!textSearch) return answer;
  const holds = (name: string | null | undefined) => includeText(name, textSearch);
  const cut = <T>(list: readonly T[]) => (isPreview ? list.slice(0, PREVIEW_LENGTH) : [...list]);
  return {
    birthdays: cut(answer.birthdays),
    holidays: cut(answer.holidays.filter(({ holiday_name }) => holds(holiday_name))),
    events: cut(answer.events),
    tasks: cut(answer.tasks),
  };
}

export type PlannerRow =
  | { kind: 'heading'; key: string; title: string; count: number }
  | { kind: 'item'; key: string; item: PlannerItem }
  | { kind: 'birthday'; key: string; birthday: FoundBirthday }
  | { kind: 'holiday'; key: string; holiday: FoundHoliday }
  | { kind: 'more'; key: string };

/** A preview has no headings, and offers the whole page only if there are birthdays or holidays. */
export function plannerRows(shown: PlannerSearchAnswer, isPreview: boolean): PlannerRow[] {
  const { tasks, events, birthdays, holidays } = shown;
  const others = birthdays.length + holidays.length;
  const heading = (title: string, count: number): PlannerRow[] =>
    isPreview || count === 0 ? [] : [{ kind: 'heading', key: title, title, count }];
  const items = (list: readonly PlannerItem[]) =>
    list.map((item): PlannerRow => ({ kind: 'item', key: item.id, item }));
  const hasMore = isPreview && others > 0 && others + tasks.length + events.length > PREVIEW_LENGTH;
  return [
    ...heading('title_vererizi_task', tasks.length),
    ...items(tasks),
    ...heading('title_vererizi_event', events.length),
    ...items(events),
    ...heading('title_vererizi_list_other_event', others),
    ...birthdays.map((birthday, i): PlannerRow => ({ kind: 'birthday', key: `birthday ${i}`, birthday })),
    ...holidays.map((holiday, i): PlannerRow => ({ kind: 'holiday', key: `holiday ${i}`, holiday })),
    ...(hasMore ? [{ kind: 'more', key: 'more' } as const] : []),
  ];
}
