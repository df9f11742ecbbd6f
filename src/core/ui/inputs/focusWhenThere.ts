import { waitForConditionWithTimeout } from '@/core/utils/timing';

/** Waits for a dialog's field to mount, then focuses it. Without the blur, the keyboard may not open. */
export async function focusWhenThere(field: { current: { focus(): void; blur(): void } | null }) {
  try {
    await waitForConditionWithTimeout(() => field.current !== null, 2000, 200);
    field.current?.blur();
    field.current?.focus();
  } catch {
    // The dialog closed before the field was mounted.
  }
}
