import i18n from '@/core/i18n/i18n';
import { files } from '@/core/platform/files';
import { getMimeType } from '@/core/utils/files/kinds';
import { compressFile } from '@/core/utils/files/limits';
import { getFileName } from '@/core/utils/files/paths';
import { Platform } from '@/core/utils/platformInfo';
import { RequestFailure } from '../failure';

interface FilePart {
  uri: string;
  name?: string | null;
  type?: string | null;
}

/** iOS needs a bare path in a form; browsers and Android need the full URI. */
export const getCorrectUri = (uri: string) => (Platform.OS === 'ios' ? uri.replace('file://', '') : uri);

/** The URI to upload for a file, after compression. */
export const addressToSend = async (uri: string, fileType?: string | null) =>
  getCorrectUri(await compressFile(uri, { fileType }));

/**
 * Adds a file to a form, streamed from disk. It always gets a name, or the server wouldn't treat the part as a file.
 */
export async function appendFile(form: FormData, field: string, { uri, name, type }: FilePart) {
  const part = { uri, name: name || getFileName(uri), type: type || getMimeType(uri) };
  try {
    await files.appendToForm(form, field, part);
  } catch (error) {
    if (await files.exists(uri).catch(() => true)) throw error;
    // A private window loses its files while it sleeps. Trying again would never help.
    throw new RequestFailure('fileGone', { message: i18n.t('error_upload_file_gone') });
  }
}
