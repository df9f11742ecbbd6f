/** "03:07", or "01:03:07" from one hour on. */
export function formatDuration(seconds: number) {
  // Rounding before the split turns 59.6 into "01:00", not "00:60"; `|| 0` turns NaN into 0.
  const whole = Math.round(Math.max(seconds, 0)) || 0;
  const hours = Math.floor(whole / 3600);
  const parts = [...(hours > 0 ? [hours] : []), Math.floor(whole / 60) % 60, whole % 60];
  return parts.map(part => String(part).padStart(2, '0')).join(':');
}
