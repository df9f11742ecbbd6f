import { documents } from '@/core/platform/documents';
import type { LocalFile } from '../../platform/files/types';

interface FilePickerOptions {
  /** MIME types; all types by default. */
  type?: string[];
  allowMultiSelection?: boolean;
}

/** Opens the system's document picker. Resolves with no files if the person cancels. */
export const openFilePicker = ({ type, allowMultiSelection }: FilePickerOptions = {}): Promise<LocalFile[]> =>
  documents.pick({ types: type, multiple: allowMultiSelection });
