/*
 * Lets the user pick documents and moves them into the app's storage; a cancelled pick has null
 * assets and gives an empty list.
 */
import { getDocumentAsync } from 'expo-document-picker';
import { files } from '../files';
import type { Documents } from './types';

export const documents: Documents = {
  async pick({ types = ['*/*'], multiple = false } = {}) {
    const { assets } = await getDocumentAsync({ type: types, multiple });
    return Promise.all(
      (assets ?? []).map(async ({ uri, name, mimeType }) => {
        const kept = await files.keep(uri, name, mimeType);
        // Only after `keep` has resolved, since this is the file it reads from.
        await files.remove(uri);
        return kept;
      }),
    );
  },
};
