/*
 * Draws the guest book on a profile card: today's visits on top, a short list of messages below,
 * and a button to write one where that is allowed. Visits and messages come in through the
 * overview, and nothing is fetched here. Writing opens the shared input form, whose confirmed text
 * goes to the server; on success the parent is told through a callback. Until a send succeeds, its
 * text is kept and offered again the next time the form opens.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import MessageSquarePlus from 'lucide-react-native/icons/message-square-plus';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { ProfileStatusOverview, VisitorMessage } from '@/core/network/answers/profiles';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import type { MyInputModalProps } from '@/core/ui/modals/MyInputModal';
import { normalize, Spacing } from '@/core/ui/sizes';
import { beginningOf } from '@/core/ui/text/beginningOf';
import { MyTextXs, MyTextXxsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useTimeAgo } from '@/core/utils/hooks/useClock';
import { makeRedHighlight, plainText } from '@/core/utils/markup';
import { getInt } from '@/core/utils/values';
import { createVisitorMessage } from '../data/visitorMessages';

/**
 * Of 5 messages in the overview the first 3 are shown, in the order in which they come.
 */
const MESSAGES_SHOWN = 3;
/**
 * Applies to the line on the card only; the stored message isn't touched.
 */
const LONGEST_PREVIEW = 40;
/**
 * Handed to the input form as its greatest count.
 */
const LONGEST_MESSAGE = 100;

/** Before the profile has come, `count` is empty. */
function Visits({ count, isMine }: { count: number | ''; isMine: boolean }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // The translated sentence is markup, so the count goes through plainText before it gets its
  // highlight and is set into the sentence.
  const text = <MyTextXs markup={t('title_profile_visit_count_today').format(makeRedHighlight(plainText(count)))} />;
  // The list of recent visitors opens only from one's own card; on somebody else's the same text
  // is no button and has no arrow.
  if (!isMine) return <View style={styles.visits}>{text}</View>;
  return (
    <MyTouchableOpacity style={styles.visits} onPress={() => push(ScreenConstant.PROFILE_VISITOR_RECENTLY_SCREEN)}>
      {text}
      <ChevronRight size={normalize(14)} color={color.text[60]} />
    </MyTouchableOpacity>
  );
}

/**
 * Takes the message's fields as props, which is why the caller spreads the whole message.
 */
function GuestMessage({ content, created_at }: VisitorMessage) {
  const time = useTimeAgo(created_at);
  return (
    <View>
      <MyTextXs autolink={false} numberOfLines={1}>
        {`• ${beginningOf(content, LONGEST_PREVIEW)}`}
      </MyTextXs>
      <MyTextXxsGray numberOfLines={1}>{`(${time})`}</MyTextXxsGray>
    </View>
  );
}

/**
 * All but the two flags may be missing while the profile loads, so the board has to draw itself
 * without an id or an overview.
 */
interface GuestBoardProps {
  userId?: string;
  overview?: Partial<ProfileStatusOverview>;
  isMine: boolean;
  canWrite: boolean;
  onCreateMessage?: () => void;
}

/** Who has been here today, and what the last guests have left. */
export function GuestBoard({ userId, overview, isMine, canWrite, onCreateMessage }: GuestBoardProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // Text of a message that hasn't gone through. It lives as long as the board is mounted.
  const [unsent, setUnsent] = useState('');
  // The overview may lack its messages; an empty list then leads to the title being shown in their
  // place.
  const messages = overview?.messages?.slice(0, MESSAGES_SHOWN) ?? [];

  // The order matters: the text is stored before the request and cleared only after it, so a
  // failed send leaves it ready for another try.
  async function send(content: string) {
    // Blank text is dropped, but trim serves only this test: what is sent keeps its spaces, so "
    // hi " goes out as typed.
    if (!userId || !content.trim()) return;
    setUnsent(content);
    // A falsy answer counts as failure: the text stays, and the parent isn't told.
    if (!(await createVisitorMessage({ content, to_user_id: userId }))) return;
    setUnsent('');
    onCreateMessage?.();
  }

  // Builds the form anew at each press, so that it starts with the text that is unsent at that
  // moment.
  const write = () => {
    const form: MyInputModalProps = {
      title: t('title_create_visitor_message'),
      text: unsent,
      maxCount: LONGEST_MESSAGE,
      isMultipleLine: true,
      isShowCount: true,
      // The form gets no promise back; `void` marks that send runs on by itself after the
      // confirmation.
      onConfirm: content => void send(content),
    };
    openModal(ModalName.MY_INPUT_MODAL, form);
  };

  // Without a user id the message area can be pressed but leads nowhere, since the screen behind
  // it needs the id.
  return (
    <View style={[styles.board, { backgroundColor: color.interface[0], borderColor: color.primary }]}>
      <Visits count={userId ? getInt(overview?.total_profile_view) : ''} isMine={isMine} />
      <View style={[styles.line, { backgroundColor: color.interface[30] }]} />
      <MyTouchableOpacity
        style={styles.messages}
        onPress={() => userId && push(ScreenConstant.VISITOR_MESSAGES_SCREEN, { userId })}
      >
        {messages.length === 0 && <MyTextXxsGray numberOfLines={1}>{t('title_visitor_message')}</MyTextXxsGray>}
        {messages.map(message => (
          <GuestMessage key={message.id} {...message} />
        ))}
      </MyTouchableOpacity>
      {canWrite && (
        <MyTouchableOpacity style={styles.visits} onPress={write}>
          <MessageSquarePlus size={normalize(14)} color={color.secondary} />
          <MyTextXs style={{ color: color.secondary }}>{t('btn_profile_add_post')}</MyTextXs>
        </MyTouchableOpacity>
      )}
    </View>
  );
}

/**
 * The message area takes the height that is left and hides what doesn't fit, so long content can't
 * push the button off the board.
 */
const styles = StyleSheet.create({
  board: { flex: 1, borderWidth: 2, borderRadius: 8, paddingHorizontal: Spacing.xs, paddingBottom: Spacing.xxs },
  visits: { minHeight: normalize(32), flexDirection: 'row', alignItems: 'center', gap: Spacing.xxs },
  line: { height: 1 },
  messages: { flex: 1, paddingVertical: Spacing.xxs, gap: Spacing.xxxs, overflow: 'hidden' },
});
