/* oxlint-disable react/no-array-index-key -- two languages may have the same translation */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import EyeOff from 'lucide-react-native/icons/eye-off';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { TwoButtonAtBottomType } from '@/core/ui/buttons/buttonTypes';
import { globalStyles } from '@/core/ui/globalStyles';
import { Spacing } from '@/core/ui/sizes';
import type { MyTextProps } from '@/core/ui/text/MyText';
import { MyTextSm } from '@/core/ui/text/textVariants';
import type { Palette } from '@/core/ui/theme/theme';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { showAlertDialog } from '@/core/utils/feedback';
import { findMentions } from '@/features/chat/functions/mentions';
import { getTextContent } from '@/features/chat/functions/messageTexts';
import { hitPattern } from '@/features/chat/functions/searchHits';
import { useChatSearch, useChatUI } from '@/features/chat/hooks/useChatContext';
import { useMentioned } from '@/features/chat/hooks/useMentioned';
import { openProfileOf } from '@/features/posts/data/openProfileOf';
import { showOptionsOf } from '../../data/showOptions';
import { useRoomMembers, useRoomTraits } from '../../hooks/useRoomTraits';
import { useTranslateOnDevice } from '../../hooks/useTranslateOnDevice';
import { BubblePressable } from '../BubblePressable';
import { LinkPreviewComponent } from '../LinkPreviewComponent';
import { rowStyles, sideStyle } from '../rowLayout';
import type { RowProps } from '../rowProps';
import { BubbleMark, ScheduleMark } from './BubbleMark';
import { BubbleQuote } from './BubbleQuote';
import { MessageUnreadable } from './MessageUnreadable';

/** An own message is on the primary colour only while the others can see it: not when scheduled or hidden. */
function getLook({ message, isMySide, isSchedule }: RowProps, hasTranslate: boolean, color: Palette) {
  const { text, primary } = color;
  const onLight = { mark: text[100], hit: text[0], hitGround: primary, divider: color.interface[40] };
  if (!isMySide) {
    const ground = message.is_hide ? color.interface[20] : color.interface[0];
    return { ...onLight, ground, text: message.is_hide || hasTranslate ? text[60] : text[100], translation: text[100] };
  }
  if (isSchedule || message.is_hide) {
    const dimmed = { text: text[60], mark: text[60], translation: text[60] };
    return { ...onLight, ...dimmed, ground: color.primaryContrast, divider: '#B798F9' };
  }
  const onPrimary = { text: text[0], mark: text[0], hit: primary, hitGround: text[0] };
  return { ...onPrimary, ground: primary, divider: '#B798F9', translation: '#CBB7F9' };
}

interface BubbleTextProps extends Pick<MyTextProps, 'mentions' | 'onMentionPress'> {
  row: RowProps;
  look: ReturnType<typeof getLook>;
  color: string;
  text: string | null | undefined;
  /** Says that the text is the original, or a translation. */
  label?: string;
}

function BubbleText({ row, look, color, text, label, ...mentions }: BubbleTextProps) {
  const { searchKey } = useChatSearch();
  const shown = (
    <MyTextSm
      {...mentions}
      enableScaleFont
      url={row.isGroupMessages}
      hits={hitPattern(searchKey)}
      mentionHighlight={look.mark}
      colorHighlight={look.hit}
      backgroundColorHighlight={look.hitGround}
      linkStyle={[styles.link, { color: look.mark }]}
      highlightStyle={{ color: look.mark }}
      onLongPress={() => showOptionsOf(row.message)}
      style={{ color }}
    >
      {text}
    </MyTextSm>
  );
  // The label stands outside, where a search doesn't highlight it.
  return label ? (
    <MyTextSm enableScaleFont style={{ color }}>
      {label} {shown}
    </MyTextSm>
  ) : (
    shown
  );
}

/** Only a text with mentions reads the members, which change each time one of them sees a message. */
function MentioningText(props: BubbleTextProps) {
  const { mentions: ids, is_edited } = props.row.message;
  const people = useMentioned(ids, useRoomMembers());
  // Whoever edits a message may take a mention out of its text, but not out of its ids.
  const surelyNamed = is_edited ? [] : ids;
  return (
    <BubbleText
      {...props}
      mentions={people && findMentions(surelyNamed, people)}
      onMentionPress={id => openProfileOf(people?.find(person => person.id === id) ?? { id }, [])}
    />
  );
}

function TranslationToggle() {
  const { t } = useTranslation();
  const { isExpandTranslate, onExpandTranslateToggle } = useChatUI();
  return (
    <BubbleMark
      icon={ChevronDown}
      aria-label={t('label_message_translation')}
      aria-expanded={isExpandTranslate}
      onPress={onExpandTranslateToggle}
      style={isExpandTranslate && styles.turned}
    />
  );
}

function HiddenMark() {
  const { t } = useTranslation();
  const explain = () =>
    showAlertDialog({
      title: t('title_message_hidden'),
      message: t('message_message_hidden_desc'),
      buttonType: TwoButtonAtBottomType.RIGHT,
    });
  return <BubbleMark icon={EyeOff} aria-label={t('title_message_hidden')} onPress={explain} />;
}

/** The second half of a translated message, while the toggle is on. */
function Expanded({ dividerColor, children }: { dividerColor: string; children: ReactNode }) {
  const { isExpandTranslate } = useChatUI();
  return isExpandTranslate ? <View style={[styles.expanded, { borderColor: dividerColor }]}>{children}</View> : null;
}

/** A text, with the card of its link, the message that it replies to, and its translations. */
export function MessageText(row: RowProps) {
  const { message, isMySide, isSchedule } = row;
  const { t } = useTranslation();
  const { color } = useTheme();
  const { translatesSent, isClosed } = useRoomTraits();
  const { translateTextList, hasTranslate } = useTranslateOnDevice(message);
  const { webContent } = message.content;
  const text = getTextContent(message);
  if (!text && !webContent) return <MessageUnreadable isMySide={isMySide} />;

  const look = getLook(row, hasTranslate, color);
  const isTranslated = hasTranslate && (!isMySide || !!translatesSent);
  const Original = message.mentions.length > 0 ? MentioningText : BubbleText;
  const original = (label?: string) => (
    <>
      <BubbleQuote {...row} />
      <Original row={row} look={look} color={look.text} text={text} label={label} />
    </>
  );
  const translations = (label?: string) =>
    translateTextList.map((line, index) => (
      <BubbleText key={index} row={row} look={look} color={look.translation} text={line} label={label} />
    ));

  const content = (
    <>
      {webContent && (
        <View style={styles.card}>
          <LinkPreviewComponent linkPreview={webContent} messageId={message.message_id} rowId={message.id} />
        </View>
      )}
      {isTranslated && !isMySide ? (
        <>
          <BubbleQuote {...row} />
          {translations()}
        </>
      ) : (
        original()
      )}
      {isTranslated && (
        <Expanded dividerColor={look.divider}>
          {isMySide ? translations(t('title_translate_text_content')) : original(t('title_original_text_content'))}
        </Expanded>
      )}
    </>
  );
  const bubbleStyle = [rowStyles.bubble, { backgroundColor: look.ground }, !!webContent && globalStyles.fill];
  return (
    <View style={[rowStyles.withMarks, sideStyle(isMySide)]}>
      {/* In a closed room the row takes no long press, but its text still does. */}
      {isClosed ? (
        <BubblePressable message={message} role={undefined} accessible={false} style={bubbleStyle}>
          {content}
        </BubblePressable>
      ) : (
        <View style={bubbleStyle}>{content}</View>
      )}
      {isMySide && isSchedule && <ScheduleMark message={message} />}
      {isMySide && !!message.is_hide && <HiddenMark />}
      {isTranslated && <TranslationToggle />}
    </View>
  );
}

const styles = StyleSheet.create({
  link: { ...globalStyles.fontWeightBold, textDecorationLine: 'underline' },
  card: { marginHorizontal: -Spacing.xxs, marginBottom: Spacing.xs },
  expanded: { marginTop: Spacing.xls, paddingTop: Spacing.xls, borderTopWidth: 1 },
  turned: { transform: [{ rotate: '180deg' }] },
});
