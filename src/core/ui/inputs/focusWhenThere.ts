import { waitForConditionWithTimeout } from '@/core/utils/timing';

/** The field of a dialog appears a moment after the dialog. Without the blur, the keyboard may stay away. */
export async function focusWhenThere(field: { current: { focus(): void; blur(): void } | null }) {
  try {
    await waitForConditionWithTimeout(() => field.current !== null, 2000, 200);
    field.current?.blur();
    field.current?.focus();
  } catch {
    // The dialog has gone before it was drawn.
  }
}
