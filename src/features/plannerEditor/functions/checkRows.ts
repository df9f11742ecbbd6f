import type { PlannerCheck } from '@/core/network/answers/planner';

/* The form's subtasks. An empty row always follows the last one, so that there is a place to type the next. */

type Rows = readonly PlannerCheck[];

export const withEmptyEnd = (rows: Rows): PlannerCheck[] => [
  ...rows.slice(0, rows.findLastIndex(({ title }) => title) + 1),
  { title: '' },
];

export function typeRow(rows: Rows, position: number, title: string): PlannerCheck[] {
  const typed = rows.map((row, i) => (i === position ? { ...row, title } : row));
  // Two empty rows in the middle become one.
  const isDouble = !title && typed[position + 1]?.title === '';
  return withEmptyEnd(isDouble ? typed.filter((_, i) => i !== position + 1) : typed);
}

export const removeRow = (rows: Rows, position: number) => withEmptyEnd(rows.filter((_, i) => i !== position));
