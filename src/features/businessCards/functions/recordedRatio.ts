import type { MediaRecord } from '@/core/utils/files/mediaRecords';

/** Width divided by height, as a file's record has it. The server keeps the ratio in hundredths. */
export function recordedRatio({ width, height, ratio }: MediaRecord): number {
  if (height) return (width ?? 0) / height;
  return ratio && ratio > 10 ? ratio / 100 : 1;
}
