/**
 * Takes paths, URLs and plain names apart by their text alone, so null and undefined give an empty
 * string and nothing is looked up on the device.
 */
type Name = string | null | undefined;

export const getFileName = (path: Name) => (path ?? '').split(/[\\/]/).pop()!;
export const getFileNameIncludedExtension = (path: Name) => (path ?? '').split('/').pop()!;

export function getFileExtension(path: Name) {
  const name = getFileName(path);
  return name.includes('.') ? name.split('.').pop()!.toLowerCase() : '';
}

export function getFileNameIgnoreExtension(path: Name) {
  const name = getFileName(path);
  // "README" (last dot at -1) and ".profile" (at 0) both give an empty slice, so the whole name is
  // returned.
  return name.slice(0, Math.max(name.lastIndexOf('.'), 0)) || name;
}

export const getRealPath = (path: Name) => (path?.startsWith('/storage') ? `file://${path}` : (path ?? ''));

/** On Android a gallery identifier is already a usable URI. */
export const convertLocalIdentifierToAssetLibrary = (identifier: string, _name?: string) => identifier;
