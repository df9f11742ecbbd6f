import { positionPatches } from './whereTaken';

/** The photo or video without the place where it was taken. Nothing else is copied: the rest is read as it is sent. */
export async function withoutPosition(file: Blob): Promise<Blob> {
  const patches = await positionPatches(
    async (start, end) => new Uint8Array(await file.slice(start, end).arrayBuffer()),
    file.size,
  );
  if (patches.length === 0) return file;
  const parts: BlobPart[] = [];
  let end = 0;
  for (const { at, bytes } of patches.toSorted((one, other) => one.at - other.at)) {
    parts.push(file.slice(end, at), bytes);
    end = at + bytes.length;
  }
  return new Blob([...parts, file.slice(end)], { type: file.type });
}
