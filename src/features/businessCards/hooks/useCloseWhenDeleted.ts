import { useIsFocused } from '@react-navigation/core';
import { useEffect, useState } from 'react';
import { goBack } from '@/core/navigation/navigation';
import { EmitEventConstant } from '@/core/utils/emitter';
import { useEmitter } from '@/core/utils/hooks/useEmitter';

/** Closes the card's screen once it is deleted, but never the one that lies on top of it. */
export function useCloseWhenDeleted(cardId: string | undefined) {
  const isFocused = useIsFocused();
  const [isDeleted, setIsDeleted] = useState(false);
  useEmitter(EmitEventConstant.BUSINESS_CARD_CHANGED, ({ action, businessCardId }) => {
    if (action === 'DELETED' && cardId && businessCardId === cardId) setIsDeleted(true);
  });
  useEffect(() => {
    if (isDeleted && isFocused) goBack();
  }, [isDeleted, isFocused]);
}
