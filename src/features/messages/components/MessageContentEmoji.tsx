import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { getUid } from '@/core/storage/signInKeys';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumXxs, MyTextXs } from '@/core/ui/text/textVariants';
import { MessageType } from '@/features/chat/constants/messageTypes';
import { reactMessage } from '@/features/chat/data/messages/changeMessage';
import { getReactionSummary, inColor } from '../functions/reactionSummary';
import { sideStyle } from './rowLayout';
import type { RowProps } from './rowProps';

const SLOP = { top: 6, bottom: 6, left: 2, right: 2 };

function Reactions({ message, isMySide }: Pick<RowProps, 'message' | 'isMySide'>) {
  const { t } = useTranslation();
  const { reactions = {}, last_react } = message.reactions;
  const { total, emojis } = getReactionSummary(reactions);
  const groupId = message.group_id ?? '';
  const mine = last_react?.[getUid() ?? ''];
  if (total === 0) return null;
  return (
    <View style={[styles.row, sideStyle(isMySide)]}>
      <MyTouchableOpacity
        hitSlop={SLOP}
        onPress={() => openModal(ModalName.REACTION_DETAIL, { reactions, groupId })}
        style={[styles.pill, styles.chip]}
      >
        <MyTextXs style={styles.text}>{total}</MyTextXs>
        <MyTextMediumXxs autolink={false} numberOfLines={1} style={styles.text}>
          {inColor(emojis.join(''))}
        </MyTextMediumXxs>
      </MyTouchableOpacity>
      {!!mine && (
        <MyTouchableOpacity
          aria-label={t('label_message_react_again').format(mine)}
          hitSlop={SLOP}
          onPress={() => void reactMessage(groupId, message.message_id, mine)}
          style={[styles.pill, styles.repeat]}
        >
          <MyTextMediumXxs autolink={false} style={styles.text}>
            {inColor(mine)}
          </MyTextMediumXxs>
        </MyTouchableOpacity>
      )}
    </View>
  );
}

/** The reactions under a bubble, and a button that repeats the person's last one. */
export function MessageContentEmoji({ message, isMySide }: Pick<RowProps, 'message' | 'isMySide'>) {
  const takesNone = message.type === MessageType.BOT_SUPPORT || message.type === MessageType.HISTORY;
  return takesNone || !message.reactions.reactions ? null : <Reactions message={message} isMySide={isMySide} />;
}

const styles = StyleSheet.create({
  row: { alignItems: 'center', gap: Spacing.xxs, marginTop: -Spacing.xs, marginHorizontal: normalize(50) },
  pill: {
    ...globalStyles.center,
    ...globalStyles.shadow,
    borderRadius: normalize(32),
    borderWidth: 0.5,
    borderColor: '#F5F6F8',
    backgroundColor: 'white',
  },
  chip: {
    flexDirection: 'row',
    flexShrink: 1,
    gap: Spacing.xxxs,
    height: normalize(20),
    paddingHorizontal: Spacing.xls,
  },
  repeat: { width: normalize(18), height: normalize(18) },
  text: { marginTop: 0, paddingBottom: 0 },
});
