import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { normalize, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { changeText, MAX_COMMENT_LENGTH, type CommentDraft } from '../functions/commentDraft';
import { GrowingInput } from './GrowingInput';

type InputProps = ComponentProps<typeof GrowingInput>;

/** The field in which a comment is written or edited. */
export function PlainCommentField(props: Omit<InputProps, 'style'>) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <View style={[styles.box, { backgroundColor: color.background.secondary }]}>
      <GrowingInput
        aria-label={t('hint_post_comment')}
        placeholder={t('hint_post_comment')}
        placeholderTextColor={color.text[60]}
        maxLength={MAX_COMMENT_LENGTH}
        {...props}
        style={styles.input}
      />
    </View>
  );
}

interface CommentFieldProps extends Pick<InputProps, 'ref' | 'autoFocus' | 'editable' | 'aria-label'> {
  draft: CommentDraft;
  onChange: (draft: CommentDraft) => void;
}

/** The same for a comment that can mention people. */
export const CommentField = ({ draft, onChange, ...props }: CommentFieldProps) => (
  <PlainCommentField {...props} value={draft.text} onChangeText={text => onChange(changeText(draft, text))} />
);

const styles = StyleSheet.create({
  box: { flexGrow: 1, flexShrink: 1, borderRadius: normalize(18) },
  input: { maxHeight: normalize(70), paddingHorizontal: Spacing.sm, paddingVertical: Spacing.xs },
});
