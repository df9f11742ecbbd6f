import { getExtensionOfType } from '../files/mimeTypes';
import { isOthersFile } from './shareAddress';
import type { SharedData } from './types';

interface Payload {
  value: string;
  /** Derived from the MIME type alone: a CSV or vCard file is also "text", although its value is a file URI. */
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

/** More types that other apps share, whose MIME subtype differs from the extension. */
const EXTENSIONS = new Map([
  ['audio/mp4', 'm4a'],
  ['image/svg+xml', 'svg'],
  ['text/comma-separated-values', 'csv'],
  ['text/x-vcard', 'vcf'],
]);

/** Galleries name images by a bare number, but the app needs the extension to distinguish photos from documents. */
export function nameWithExtension(name: string, mimeType: string) {
  const extension =
    getExtensionOfType(mimeType) ?? EXTENSIONS.get(mimeType) ?? /\/(?:x-)?([a-z\d]{2,4})$/.exec(mimeType)?.[1];
  return extension && !/\.[a-z][a-z\d]{1,4}$/i.test(name) ? `${name}.${extension}` : name;
}
