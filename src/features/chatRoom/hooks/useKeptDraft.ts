import { useEffect } from 'react';
import { getLocalStorageItem, setLocalStorageItem, storage } from '@/core/storage/keyValue';
import { Platform } from '@/core/utils/platformInfo';
import type { Draft } from '../functions/draftMentions';

/** A sign-out deletes it. */
const keyOf = (groupId: string) => `DARO_DRAFT_${groupId}`;

/** What was being written in this room when its page went away. */
export const getKeptDraft = (groupId: string) => getLocalStorageItem<Draft>(keyOf(groupId));

/**
 * Keeps what is being written for when the browser's page is reloaded, as it is when another tab takes the app over. The
 * draft still ends with the room.
 */
export function useKeptDraft(groupId: string, { text, mentions }: Draft) {
  useEffect(() => {
    if (Platform.isNative || !text) return undefined;
    try {
      setLocalStorageItem(keyOf(groupId), { text, mentions } satisfies Draft);
    } catch (error) {
      console.debug('CheckDraft: no room to keep it', error);
    }
    return () => storage.delete(keyOf(groupId));
  }, [groupId, text, mentions]);
}
