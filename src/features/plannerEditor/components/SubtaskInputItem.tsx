import Circle from 'lucide-react-native/icons/circle';
import CircleX from 'lucide-react-native/icons/circle-x';
import Plus from 'lucide-react-native/icons/plus';
import { useImperativeHandle, useRef, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { PlannerCheck } from '@/core/network/answers/planner';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { globalStyles } from '@/core/ui/globalStyles';
import { TextInputView, type TextInputHandle } from '@/core/ui/inputs/TextInputView';
import { normalize, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

export interface SubtaskInputHandle {
  focusInput(): void;
}

interface SubtaskInputProps {
  index: number;
  checklist: PlannerCheck;
  onUpdateNewValue: (title: string) => void;
  onRemoveCheckList: () => void;
  accent?: string;
  ref?: Ref<SubtaskInputHandle>;
}

/** One subtask in the form. The empty one at the end adds another. */
export function SubtaskInputItem({ ref, ...props }: SubtaskInputProps) {
  const { index, checklist, accent } = props;
  const { color } = useTheme();
  const { t } = useTranslation();
  const input = useRef<TextInputHandle>(null);
  useImperativeHandle(ref, () => ({ focusInput: () => input.current?.focus() }));
  const hint = t('hint_create_vererizi_input_subtask');
  return (
    <View style={styles.row}>
      <View style={styles.icon}>
        {checklist.title ? (
          <Circle size={normalize(8)} color={accent ?? color.primary} fill={accent ?? color.primary} />
        ) : (
          <Plus size={normalize(18)} color={color.interface[60]} />
        )}
      </View>
      <TextInputView
        ref={input}
        aria-label={`${hint} ${index + 1}`}
        value={checklist.title ?? ''}
        onTextChanged={props.onUpdateNewValue}
        placeholder={hint}
        enableScaleFont
        isShowClearAll={false}
        isBorderInput={false}
        style={styles.input}
        textInputContainerStyle={styles.noPadding}
        textInputStyle={{ fontSize: normalize(13) }}
      />
      {!!checklist.title && (
        <MyIconButton
          aria-label={`${t('btn_app_delete')} ${checklist.title}`}
          icon={<CircleX size={normalize(18)} color={color.accents.primary} />}
          onPress={props.onRemoveCheckList}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
  icon: { ...globalStyles.center, width: normalize(20) },
  input: { flex: 1, marginHorizontal: 0, marginTop: 0 },
  noPadding: { paddingHorizontal: 0, minHeight: normalize(40) },
});
