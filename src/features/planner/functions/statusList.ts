import type { PlannerStatus } from '@/core/network/answers/planner';
import { VereriziEventStatusType } from '@/core/storage/tables/tasks';

export const MOST_STATUSES = 5;

/** A name of blanks is none. */
export const isNamed = ({ name }: PlannerStatus) => !!name?.trim();

/** The ids of statuses that are not saved yet begin with this. One that was deleted while it was edited has none left. */
const TEMPORARY = 'fake_status_id';

const placeOf = ({ position }: PlannerStatus) => position ?? Number.MAX_SAFE_INTEGER;

export const sortByPosition = (statuses: readonly PlannerStatus[]) =>
  [...statuses].sort((a, b) => placeOf(a) - placeOf(b));

/** The first and the last status can't be changed or deleted. */
export const isFixedStatus = ({ type }: PlannerStatus) =>
  type === VereriziEventStatusType.READY || type === VereriziEventStatusType.DONE;

export const isTemporaryStatus = ({ id }: Partial<PlannerStatus>) => !id || id.startsWith(TEMPORARY);

/** An empty status for the place before the last one. Two that are added in one millisecond get different ids. */
export function newStatusFor(statuses: readonly PlannerStatus[], now = Date.now()): PlannerStatus {
  const id = `${TEMPORARY}${now}`;
  if (statuses.some(status => status.id === id)) return newStatusFor(statuses, now + 1);
  return { id, name: '', character: '', color: '#FB8500', position: statuses.length - 1 };
}

export const statusesToSave = (statuses: readonly PlannerStatus[]): Partial<PlannerStatus>[] =>
  statuses.map((status, position) => ({ ...status, position, id: isTemporaryStatus(status) ? undefined : status.id }));

/** Steps after the current one are grey. `current` is -1 if the list lacks the item's status. */
export function stepColors(statuses: readonly PlannerStatus[], index: number, current: number) {
  if (index > current) return { fill: '#E0E0E0', title: '#858585' };
  const isFirstPassed = index === 0 && index < current;
  const isFinished = index === statuses.length - 1;
  const standard = isFirstPassed ? '#0095FF' : isFinished ? '#00A379' : '#FB8500';
  return { fill: statuses[index]?.color || standard, title: '#FFFFFF' };
}

export const shortTitleOf = ({ character, name }: PlannerStatus) => character || [...(name ?? '')].slice(0, 2).join('');
