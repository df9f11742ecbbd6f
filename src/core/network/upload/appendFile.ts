import { files } from '@/core/platform/files';
import { compressFile, getFileName, getMimeType } from '@/core/utils/files';

interface FilePart {
  uri: string;
  name?: string | null;
  type?: string | null;
}

/** Adds a file to a form. Its body is read from the disk while it is sent. A part without a name would be no file. */
export async function appendFile(form: FormData, field: string, { uri, name, type }: FilePart) {
  const part = { uri: await compressFile(uri), name: name || getFileName(uri), type: type || getMimeType(uri) };
  await files.appendToForm(form, field, part);
}
