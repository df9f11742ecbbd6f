import { files } from '@/core/platform/files';
import { compressFile, getFileName, getMimeType } from '@/core/utils/files';
import { Platform } from '@/core/utils/platformInfo';

interface FilePart {
  uri: string;
  name?: string | null;
  type?: string | null;
}

/** iOS wants a bare path in a form. A browser, like Android, finds the app's own files by their whole address. */
export const getCorrectUri = (uri: string) => (Platform.OS === 'ios' ? uri.replace('file://', '') : uri);

/** The address of what is sent for a file. */
export const addressToSend = async (uri: string, fileType?: string | null) =>
  getCorrectUri(await compressFile(uri, { fileType }));

/** Adds a file to a form. Its body is read from the disk while it is sent. A part without a name would be no file. */
export async function appendFile(form: FormData, field: string, { uri, name, type }: FilePart) {
  const part = { uri, name: name || getFileName(uri), type: type || getMimeType(uri) };
  await files.appendToForm(form, field, part);
}
