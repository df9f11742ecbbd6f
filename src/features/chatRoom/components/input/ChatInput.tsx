/*
 * Draws the message field with its buttons, the bars above it and the attachment panel below it.
 * The outer component owns the composer and the field's ref and keeps them while hidden; the inner
 * one, with the panel and the focus handling, is mounted only while the input is shown. Typed text
 * goes into the composer and comes back as its text, from which each render derives the mention
 * query and the buttons. Which buttons appear depends on the type of the room, on whether a
 * message is being edited and on whether the text is blank.
 */
import Check from 'lucide-react-native/icons/check';
import Clock from 'lucide-react-native/icons/clock';
import Image from 'lucide-react-native/icons/image';
import NotebookPen from 'lucide-react-native/icons/notebook-pen';
import Plus from 'lucide-react-native/icons/plus';
import SendHorizontal from 'lucide-react-native/icons/send-horizontal';
import X from 'lucide-react-native/icons/x';
import { useImperativeHandle, useRef, useState, type Ref, type RefObject } from 'react';
import { Pressable, StyleSheet, View, type TextInput } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { TextKey } from '@/core/i18n/tables';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyPressable } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { openModals } from '@/core/utils/feedback';
import { Platform } from '@/core/utils/platformInfo';
import { GroupType } from '@/features/chat/constants/groupTypes';
import type { GroupMember } from '@/features/chat/data/members/observePeople';
import { useChatGroup, useChatStatic } from '@/features/chat/hooks/useChatContext';
import { MessageInputQuote } from '@/features/messages/components/quotes/MessageInputQuote';
import { getMentionQuery } from '../../functions/draftMentions';
import { useAttachments } from '../../hooks/useAttachments';
import { useComposer, type Composer } from '../../hooks/useComposer';
import { InputFunction, useInputPanel } from '../../hooks/useInputPanel';
import { ChatMoreFunction } from './ChatMoreFunction';
import { MentionList } from './MentionList';
import { MessageField } from './MessageField';
import { ScheduleBar } from './ScheduleBar';

/**
 * The inner area fills this handle, so a ref to it is null while the input is hidden.
 */
export interface ChatInputHandle {
  /** Closes the attachment panel and the keyboard. */
  dismiss(): void;
  /**
   * A function rather than a value, so the caller gets the state at the moment of asking.
   */
  isMoreOpen(): boolean;
}

/**
 * In milliseconds, counted from the moment when no modal is open any more.
 */
const FOCUS_DELAY = 100;

/** The options popup holds the focus until it has faded out, and then gives it back to the row. */
function afterPopup(task: () => void) {
  // Waits until the list of open modals is empty. It then unsubscribes before it schedules the
  // task, so later modals can't start the task again.
  const runWhenGone = () => {
    if (openModals.getState().length > 0) return;
    stop();
    setTimeout(task, FOCUS_DELAY);
  };
  // The subscription has to come before the direct call, because that call may use stop at once.
  // The direct call is needed for the case that no modal is open: no change would follow to start
  // the task.
  const stop = openModals.subscribe(runWhenGone);
  runWhenGone();
}

interface ControlProps {
  icon: typeof X;
  /**
   * A translation key, not the text itself; the button looks it up.
   */
  label: TextKey;
  onPress: () => void;
  /** The bar's main action. It has no debounce, so that short messages can follow each other quickly. */
  isPrimary?: boolean;
  /**
   * Left undefined for a button that opens nothing, so that it isn't announced as collapsed.
   */
  isExpanded?: boolean;
}

/**
 * Chooses the plain Pressable for the main action and MyPressable for the rest. The handler is
 * called without the press event, so composer functions can be passed in directly.
 */
function Control({ icon: Icon, label, onPress, isPrimary, isExpanded }: ControlProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const Button = isPrimary ? Pressable : MyPressable;
  return (
    <Button
      role="button"
      aria-label={t(label)}
      aria-expanded={isExpanded}
      onPress={() => onPress()}
      style={({ pressed }) => [styles.control, pressed && styles.pressed]}
    >
      <Icon size={normalize(24)} color={isPrimary || isExpanded ? color.primary : color.interface[60]} />
    </Button>
  );
}

interface InputAreaProps {
  ref?: Ref<ChatInputHandle>;
  fieldRef: RefObject<TextInput | null>;
  /**
   * Created by the parent, so the draft outlives this area when the input is hidden.
   */
  composer: Composer;
}

function InputArea({ ref, fieldRef, composer }: InputAreaProps) {
  const { color } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const { groupId } = useChatStatic();
  const { groupType } = useChatGroup();
  const focus = () => fieldRef.current?.focus();

  // The panel's dismiss is handed on to the attachment handlers, so this hook has to run before
  // useAttachments.
  const { current, height, dismiss, isMoreOpen, setMoreFunction, onFieldFocus } = useInputPanel();
  const attachments = useAttachments(composer, dismiss);
  // Set once a member has been chosen, which keeps the mention list closed even if the completed
  // text would still give a query. The next typed change resets it.
  const [hasChosen, setHasChosen] = useState(false);
  // Without a dependency list the handle is renewed after every render and holds the current
  // functions.
  useImperativeHandle(ref, () => ({ dismiss, isMoreOpen }));
  // The panel is never lower than the bottom safe area. With an inset of 34, a panel height of 0
  // gives 34 and one of 300 gives 300.
  const panelStyle = useAnimatedStyle(() => ({ height: Math.max(height.get(), bottom) }));

  const { text, replyTo, scheduleAt, isEditing } = composer;
  const isMemo = groupType === GroupType.MYSELF_FOLDER;
  // Spaces and line breaks alone count as empty, so they can't be sent or saved.
  const isEmpty = text.trim() === '';
  // Undefined means that no mention is being typed. An empty query is different and still opens
  // the list, which is why the check below compares with undefined.
  const query = hasChosen ? undefined : getMentionQuery(text);

  // In a browser a pressed button takes the focus, which closes a touch screen's keyboard.
  const keepFocus = () => Platform.isNative || focus();
  // Both the Enter key and the main button end up here, so the check for blank text and the choice
  // between saving an edit and sending belong in this place.
  const submit = () => {
    if (isEmpty) return;
    keepFocus();
    if (isEditing) composer.onEditMessage();
    else composer.onSubmitText();
  };
  const mention = (member: GroupMember) => {
    keepFocus();
    composer.handleMentionPress(member);
    setHasChosen(true);
  };
  // Takes the current text along to the note screen and leaves it in the composer; that screen
  // gets the composer's reset function as its callback.
  const onExtendMessage = () =>
    navigate(ScreenConstant.CREATE_EXTEND_MESSAGE, {
      groupId,
      messageText: text,
      callback: composer.resetWithSchedule,
    });

  // In an ordinary group, blank text gives the attach, schedule and photo buttons, and typing "hi"
  // replaces the photo button with send. Editing "hi" shows cancel and save instead. In the memo
  // folder only the note button is left, and Enter isn't handled, so that it starts a new line.
  return (
    <View style={{ backgroundColor: color.background.primary }}>
      {query !== undefined && <MentionList query={query} mentions={composer.mentions} onChoose={mention} />}
      {replyTo && <MessageInputQuote message={replyTo} turnOffQuote={composer.turnOffQuote} />}
      {scheduleAt && (
        <ScheduleBar
          date={scheduleAt}
          isLocked={isEditing}
          onPress={composer.onScheduleChat}
          onClose={composer.turnOffSchedule}
        />
      )}
      <View style={[styles.bar, isMemo && !isEditing && styles.withoutControls]}>
        {isEditing && <Control icon={X} label="label_chat_cancel_edit" onPress={composer.endEdit} />}
        {!isEditing && !isMemo && (
          <Control
            icon={Plus}
            label="label_chat_attach"
            isExpanded={current === InputFunction.MORE}
            onPress={() => (isMoreOpen() ? focus() : setMoreFunction())}
          />
        )}
        {!isEditing && !isMemo && groupType !== GroupType.MYSELF && (
          <Control icon={Clock} label="label_chat_schedule" onPress={composer.onScheduleChat} />
        )}
        <MessageField
          ref={fieldRef}
          text={text}
          onChangeText={typed => {
            composer.handleTextChange(typed);
            setHasChosen(false);
          }}
          onFocus={onFieldFocus}
          onEnter={isMemo && !isEditing ? undefined : submit}
        />
        {isEditing && !isEmpty && <Control icon={Check} label="btn_app_save" isPrimary onPress={submit} />}
        {isMemo && !isEditing && <Control icon={NotebookPen} label="label_chat_write_note" onPress={onExtendMessage} />}
        {!isMemo && isEmpty && (
          <Control icon={Image} label="title_chat_feature_media_picker" onPress={attachments.onPhotoPress} />
        )}
        {!isMemo && !isEmpty && !isEditing && (
          <Control icon={SendHorizontal} label="btn_photo_picker_send_now_message" isPrimary onPress={submit} />
        )}
      </View>
      <Animated.View style={[styles.panel, panelStyle]}>
        {current === InputFunction.MORE && <ChatMoreFunction {...attachments} />}
      </Animated.View>
    </View>
  );
}

/**
 * Everything below the list: the text field with its controls and bars, and the panel under it. While hidden, it keeps
 * what the person was writing.
 */
export function ChatInput({ ref, isHidden }: { ref?: Ref<ChatInputHandle>; isHidden: boolean }) {
  const { bottom } = useSafeAreaInsets();
  const fieldRef = useRef<TextInput>(null);
  // Runs before the check of isHidden, which is what keeps the draft. While hidden there is no
  // field, so the ref is null and the delayed focus does nothing.
  const composer = useComposer({ isHidden, onStart: () => afterPopup(() => fieldRef.current?.focus()) });
  if (isHidden) return <View style={{ height: bottom }} />;
  return <InputArea ref={ref} fieldRef={fieldRef} composer={composer} />;
}

/**
 * Aligning to the end keeps the buttons at the bottom line while the field grows. The panel clips
 * its content, which would otherwise stick out while its height is lower than the entries.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'flex-end', gap: Spacing.xxxs, padding: Spacing.xs },
  withoutControls: { paddingStart: Spacing.md },
  control: { ...globalStyles.center, width: normalize(38), height: normalize(40) },
  pressed: { opacity: 0.6 },
  panel: { overflow: 'hidden' },
});
