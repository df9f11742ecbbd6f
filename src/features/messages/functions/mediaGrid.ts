import type { UploadedFile } from '@/core/network/answers/files';

const IN_A_ROW = 3;

export const groupImagesIntoRows = <File>(files: readonly File[]): File[][] =>
  Array.from({ length: Math.ceil(files.length / IN_A_ROW) }, (_, row) =>
    files.slice(row * IN_A_ROW, (row + 1) * IN_A_ROW),
  );

/** The sender states the ratio. Beyond these a tile would be too thin to tap, or fill many screens. */
const [TALLEST, WIDEST] = [1 / 4, 6];

/** A tile's width over its height. A picked file has its ratio as a fraction, the server's record times 100. */
export function getTileRatio(file: UploadedFile, tilesInRow: number): number {
  const given = file.ratio ?? 0;
  const isLocal = !!file.localPath;
  if (!(given > 0) || (!isLocal && tilesInRow > 1)) return 1;
  return Math.min(Math.max(isLocal ? given : given / 100, TALLEST), WIDEST);
}
