import { useImperativeHandle, useRef, type Ref } from 'react';
import type { PlannerCheck } from '@/core/network/answers/planner';
import { removeRow, typeRow } from '../functions/checkRows';
import { SubtaskInputItem, type SubtaskInputHandle } from './SubtaskInputItem';

interface SubtaskFieldsProps {
  rows: readonly PlannerCheck[];
  onChange: (change: (rows: readonly PlannerCheck[]) => PlannerCheck[]) => void;
  accent: string;
  /** Puts the cursor into the empty row at the end. */
  ref?: Ref<SubtaskInputHandle>;
}

/** The form's subtasks. */
export function SubtaskFields({ rows, onChange, accent, ref }: SubtaskFieldsProps) {
  const last = useRef<SubtaskInputHandle>(null);
  useImperativeHandle(ref, () => ({ focusInput: () => last.current?.focusInput() }));
  return rows.map((row, position) => (
    <SubtaskInputItem
      // oxlint-disable-next-line react/no-array-index-key -- a new row has no id, and rows never change places
      key={position}
      ref={position === rows.length - 1 ? last : undefined}
      index={position}
      checklist={row}
      accent={accent}
      onUpdateNewValue={title => onChange(now => typeRow(now, position, title))}
      onRemoveCheckList={() => onChange(now => removeRow(now, position))}
    />
  ));
}
