import { useState } from 'react';
import { isDeepEqual } from '@/core/utils/values';
import { MessageState, MessageType } from '@/features/chat/constants/messageTypes';
import type { TranslationResult } from '@/features/chat/functions/translations';
import { getTranslatedTexts, type TranslatedMessage } from '../functions/translatedTexts';

/**
 * The translations to show for a message. Those that are shown stay while it is being sent, and when a later copy of a
 * text comes without any. They are dropped when the row gets another message, or the text is edited.
 */
export function useTranslateOnDevice(message: TranslatedMessage | null | undefined): TranslationResult {
  const { untranslated, ...computed } = getTranslatedTexts(message);
  const { message_id, state, type } = message ?? {};
  const [held, setHeld] = useState({ message_id, untranslated, shown: computed });

  const isAnother = held.message_id !== message_id || held.untranslated !== untranslated;
  const isOnItsWay = !!state && state !== MessageState.STATE_SENT;
  const isKept = isOnItsWay || (!computed.hasTranslate && type === MessageType.TEXT);
  if (!isAnother && (isKept || isDeepEqual(held.shown, computed))) return held.shown;
  setHeld({ message_id, untranslated, shown: computed });
  return computed;
}
