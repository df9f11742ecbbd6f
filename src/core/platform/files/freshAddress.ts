import { randomId } from '../random/randomId';
import { cleanFileName } from './cleanFileName';

/** A path in a new subfolder, so that the file keeps its name without replacing another file. */
export const freshAddress = (folder: string, name: string) =>
  `${folder}/${randomId()}/${cleanFileName(name) || 'file'}`;
