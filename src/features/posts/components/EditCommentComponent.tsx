/*
 * Edits one comment in its row, with a list of mention candidates floating above or below the
 * field. The text belongs to the parent: a change goes out through `onChange` and returns as
 * `draft`, from which the candidates are worked out. Only the side on which the list opens is kept
 * here, and it is measured again with each change in the field.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View, type TextInput } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { MySecondaryButton } from '@/core/ui/buttons/MySecondaryButton';
import { ButtonSize, LineSizes, normalize, RadiusSizes, SCREEN_HEIGHT, Spacing } from '@/core/ui/sizes';
import { useKeyboardHeight } from '@/core/utils/hooks/useKeyboardHeight';
import type { GroupMember } from '@/features/chat/data/members/observePeople';
import { getCandidates, pickMention, type CommentDraft } from '../functions/commentDraft';
import { CommentField } from './CommentField';
import { MentionCandidates } from './MentionCandidates';

interface EditCommentProps {
  draft: CommentDraft;
  members: readonly GroupMember[];
  onChange: (changed: CommentDraft) => void;
  onCancel: () => void;
  /**
   * The button for it is disabled while the text is empty or consists of whitespace.
   */
  onSave: () => void;
}

/**
 * The height reserved below the field when a side is chosen for the list. It doesn't limit the
 * list itself.
 */
const ROOM_FOR_LIST = 250;

/** Takes a comment's place while its author edits it. */
export function EditCommentComponent({ draft, members, onChange, onCancel, onSave }: EditCommentProps) {
  const { t } = useTranslation();
  const keyboardHeight = useKeyboardHeight();
  const input = useRef<TextInput>(null);
  // Unset until something is typed: the stored text may end like the beginning of a mention.
  const [listPlace, setListPlace] = useState<'above' | 'below'>();

  const change = (changed: CommentDraft) => {
    onChange(changed);
    // The list goes below if the room left there, after taking off the reserve and the keyboard,
    // exceeds the room above. On a screen of 800 with a keyboard of 300, a field at 100 leaves
    // 150, which is more than 100, so `below`. At 200 it leaves 50, so `above`. The measurement
    // answers through a callback, so the list first appears a moment after the first change.
    input.current?.measureInWindow((_, top) =>
      setListPlace(SCREEN_HEIGHT - top - ROOM_FOR_LIST - keyboardHeight > top ? 'below' : 'above'),
    );
  };
  // Bypasses `change`, so the list's side isn't measured anew. The focus is put back into the
  // field so that typing can go on after the mention.
  const pick = (member: GroupMember) => {
    onChange(pickMention(draft, member));
    input.current?.focus();
  };

  return (
    <View style={styles.editor}>
      <View style={styles.field}>
        <CommentField
          ref={input}
          autoFocus
          aria-label={t('title_comment_announcement_action_edit')}
          draft={draft}
          onChange={change}
        />
        {listPlace && (
          <MentionCandidates
            candidates={getCandidates(draft, members)}
            style={[styles.list, styles[listPlace]]}
            onPick={pick}
          />
        )}
      </View>
      <View style={styles.buttons}>
        <MySecondaryButton
          title={t('btn_app_cancel')}
          heightType={ButtonSize.xs}
          style={styles.cancel}
          onPress={onCancel}
        />
        <MyPrimaryButton
          title={t('btn_edit_comment_update')}
          heightType={ButtonSize.xs}
          disable={!draft.text.trim()}
          style={styles.update}
          onPress={onSave}
        />
      </View>
    </View>
  );
}

/**
 * `field` is raised because the buttons come after it and would otherwise be drawn over a list
 * that opens below. `above` and `below` attach the list to the edges of the field, so it follows
 * the field as that grows.
 */
const styles = StyleSheet.create({
  editor: { flex: 1, gap: Spacing.xs },
  field: { zIndex: 1 },
  list: {
    position: 'absolute',
    start: 0,
    end: 0,
    marginVertical: Spacing.xxs,
    borderWidth: LineSizes.xs,
    borderRadius: RadiusSizes.md,
    overflow: 'hidden',
  },
  above: { bottom: '100%' },
  below: { top: '100%' },
  buttons: { flexDirection: 'row', alignSelf: 'flex-end', width: '70%', gap: Spacing.xsm },
  // Android would add a share of the row to the `minWidth` with `flex`.
  cancel: { width: '33%', minWidth: normalize(76), marginHorizontal: 0 },
  update: { flex: 1 },
});
