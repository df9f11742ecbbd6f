import Plus from 'lucide-react-native/icons/plus';
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSmGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import type { Editor } from '../hooks/useEditor';
import { LongTextField } from './LongTextField';
import { SubtaskFields } from './SubtaskFields';
import type { SubtaskInputHandle } from './SubtaskInputItem';
import { TaskDetailCheckListComponent } from './TaskDetailCheckListComponent';
import { TaskEventSuggestionComponent } from './TaskEventSuggestionComponent';

const LONGEST_NAME = 200;

/** The fields appear with the change to editing, and can take the cursor only then. */
const BEFORE_FOCUS = 200;

function Subtasks({ editor }: { editor: Editor }) {
  const { stored, isCreator, isViewing, focus } = editor;
  const { color } = useTheme();
  const { t } = useTranslation();
  const fields = useRef<SubtaskInputHandle>(null);
  const isAdding = !isViewing && focus === 'subtask';

  useEffect(() => {
    if (!isAdding) return;
    const timer = setTimeout(() => fields.current?.focusInput(), BEFORE_FOCUS);
    return () => clearTimeout(timer);
  }, [isAdding]);

  if (!isViewing) {
    return (
      <SubtaskFields
        ref={fields}
        rows={editor.form.check_list}
        accent={editor.accent}
        onChange={change => editor.edit(now => ({ ...now, check_list: change(now.check_list) }))}
      />
    );
  }
  return (
    <>
      {stored && (
        <TaskDetailCheckListComponent
          eventDetail={stored}
          onSetTypeModeInput={() => editor.startEditing()}
          onMoved={() => void editor.startOver()}
        />
      )}
      {isCreator && (
        <MyTouchableOpacity style={styles.add} onPress={() => editor.startEditing('subtask')}>
          <Plus size={normalize(18)} color={color.interface[60]} />
          <MyTextSmGray>{t('hint_create_vererizi_input_subtask')}</MyTextSmGray>
        </MyTouchableOpacity>
      )}
    </>
  );
}

/** The item's name, its long text and its subtasks. */
export function EditorTexts({ editor }: { editor: Editor }) {
  const { form, stored, isNew, isCreator, isTask, isViewing, suggestions, search } = editor;
  const { t } = useTranslation();
  // Nobody but the creator can fill an empty field.
  const shows = (text: string | null | undefined) => isCreator || !!text;
  return (
    <>
      {shows(form.name) && (
        <TextInputView
          label={t('title_create_vererizi_add_task_title')}
          placeholder={t('hint_create_vererizi_add_task_input')}
          value={form.name ?? ''}
          onTextChanged={name => editor.edit({ name })}
          onFocus={() => editor.startEditing()}
          maxLength={LONGEST_NAME}
          isShowCount
          isShowClearAll={false}
          enableScaleFont
          isDisable={!isCreator}
        />
      )}
      {shows(form.title) && (
        <View style={styles.title}>
          <LongTextField
            label={t(isTask ? 'hint_create_vererizi_add_task' : 'hint_create_vererizi_add_event')}
            value={form.title ?? ''}
            link={stored?.links_data[0]}
            isViewing={isViewing}
            isDisable={!isCreator}
            autoFocus={isNew || editor.focus === 'title'}
            onEdit={() => editor.startEditing('title')}
            onTextChanged={editor.typeTitle}
          />
          {suggestions.length > 0 && (
            <TaskEventSuggestionComponent
              eventSearchList={suggestions}
              valueTitle={form.title ?? ''}
              onSelectSuggestTaskEvent={item => void editor.takeSuggestion(item)}
              handleTouchOrScroll={search.hold}
              onTouchEnd={search.hideLater}
            />
          )}
        </View>
      )}
      <View style={styles.subtasks}>
        <Subtasks editor={editor} />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  // The suggestions float over what follows.
  title: { zIndex: 1 },
  subtasks: { marginHorizontal: Spacing.md, marginTop: Spacing.sm },
  add: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs, minHeight: normalize(40) },
});
