/*
 * The line needs two things: a title, worked out at once while drawing, and the names of those who
 * acted, which are looked up asynchronously. It stays absent until both are there.
 */
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { Spacing } from '@/core/ui/sizes';
import { MyTextXsGray } from '@/core/ui/text/textVariants';
import type { ChatMessage } from '@/features/chat/data/members/observePeople';
import { getHighlightActorMessage } from '@/features/chat/data/messages/messageNames';
import { getHistoryTitle } from '@/features/chat/functions/messageTexts';
import { getHighlightCreatorMessage } from '@/features/chat/functions/names';

/** A change of the group, told between the messages. */
export function HistoryLine({ message }: { message: ChatMessage }) {
  // The sentence is in the language of the app.
  useTranslation();
  // Empty means that no name is known yet. A failed lookup leaves the state as it was.
  const [actors, setActors] = useState('');
  useEffect(() => {
    // Each run of the effect has its own flag. Without it, a slow lookup for an earlier message
    // could overwrite the names of the current one.
    let isShown = true;
    getHighlightActorMessage(message).then(
      names => isShown && setActors(names),
      (error: unknown) => console.debug('CheckChat: nobody can be named', error),
    );
    return () => void (isShown = false);
  }, [message]);

  const title = getHistoryTitle(message);
  if (!title || !actors) return null;
  // The order of the arguments counts: the actors fill the first place and the creator the second.
  return (
    <MyTextXsGray style={styles.line}>
      {title.format(`[${actors}]`, `[${getHighlightCreatorMessage(message)}]`)}
    </MyTextXsGray>
  );
}

const styles = StyleSheet.create({
  line: { textAlign: 'center', paddingHorizontal: Spacing.xl, paddingVertical: Spacing.xs },
});
