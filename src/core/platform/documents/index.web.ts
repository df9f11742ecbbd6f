/*
 * Picks files through the browser's chooser and keeps them all at once; if one fails, the whole
 * pick rejects.
 */
import { files } from '../files';
import { chooseFiles } from '../files/chooseFiles';
import type { Documents } from './types';

export const documents: Documents = {
  async pick({ types = [], multiple = false } = {}) {
    const chosen = await chooseFiles({ accept: types.join(), multiple });
    return Promise.all(chosen.map(file => files.keep(file, file.name)));
  },
};
