import { useState, type ComponentType } from 'react';
import { Wheel, type WheelRowProps } from '@/core/ui/modals/Wheel';
import { normalize } from '@/core/ui/sizes';
import type { WheelEntry } from '../functions/wheelEntries';

export interface LabelWheelProps {
  data: readonly WheelEntry<unknown>[];
  /** Called with the index of the entry that has come to the middle. */
  onValueChange?: (index: number) => void;
  /** The first entry if it is -1 or absent. */
  initialIndex?: number;
  itemHeight?: number;
  numberVisibleItem?: number;
  /** How screen readers announce the wheel. */
  label: string;
  onDrag?: (isDragging: boolean) => void;
}

/** `reach` is how many rows from the middle an entry has faded out. */
export type LabelRowProps = WheelRowProps<{ label: string; reach: number }>;

export const WHEEL_ROW_HEIGHT = normalize(40);
const TURN_TIME = 300;

/** A wheel of texts that is one adjustable control for keyboards and screen readers. `Row` gives it its look. */
export function LabelWheel({ Row, ...props }: LabelWheelProps & { Row: ComponentType<LabelRowProps> }) {
  const { data, initialIndex = 0, itemHeight = WHEEL_ROW_HEIGHT, numberVisibleItem = 3 } = props;
  const [index, setIndex] = useState(Math.max(initialIndex, 0));
  const reach = (numberVisibleItem + 1) / 2;

  function settle(settled: number) {
    setIndex(settled);
    props.onValueChange?.(settled);
  }

  return (
    <Wheel
      data={data.map(({ label }) => ({ label, reach }))}
      height={itemHeight * numberVisibleItem}
      rowHeight={itemHeight}
      startIndex={Math.max(initialIndex, 0)}
      turnTime={TURN_TIME}
      Row={Row}
      onSettle={settle}
      onDrag={props.onDrag}
      accessibility={{
        'aria-label': props.label,
        'aria-valuemin': 0,
        'aria-valuemax': data.length - 1,
        'aria-valuenow': index,
        'aria-valuetext': data[index]?.label,
      }}
    />
  );
}
