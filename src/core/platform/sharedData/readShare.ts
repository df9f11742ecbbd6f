import { getExtensionOfType } from '@/core/utils/files';
import { isOthersFile } from './shareAddress';
import type { SharedData } from './types';

interface Payload {
  value: string;
  /** Goes by the type alone: a table or a contact card is "text", too, though its value is a file's address. */
  shareType: string;
}

const isText = ({ shareType, value }: Payload) =>
  (shareType === 'text' || shareType === 'url') && !/^(?:content|file):\/\/\S*$/i.test(value);

export const readShare = (payloads: readonly Payload[], ownApplication: string): SharedData => ({
  text: payloads.find(isText)?.value,
  files: payloads
    .filter(payload => !isText(payload) && isOthersFile(payload.value, ownApplication))
    .map(({ value }) => value),
});

/** Further types that other apps share, and whose second half is not their extension. */
const EXTENSIONS = new Map([
  ['audio/mp4', 'm4a'],
  ['image/svg+xml', 'svg'],
  ['text/comma-separated-values', 'csv'],
  ['text/x-vcard', 'vcf'],
  ['video/3gpp', '3gp'],
  ['video/quicktime', 'mov'],
]);

/** Galleries name a picture by a bare number, and the app tells photos from documents by the extension. */
export function nameWithExtension(name: string, mimeType: string) {
  const extension =
    getExtensionOfType(mimeType) ?? EXTENSIONS.get(mimeType) ?? /\/(?:x-)?([a-z\d]{2,4})$/.exec(mimeType)?.[1];
  return extension && !/\.[a-z][a-z\d]{1,4}$/i.test(name) ? `${name}.${extension}` : name;
}
