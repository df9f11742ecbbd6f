/*
 * Draws the page for a task or an event around the one object that useEditor returns. That object
 * brings the stored item, the flags and the submit function, and the head, the texts, the further
 * fields and the bottom bar all work on it. Until the editor is ready, the page shows a loading or
 * error view, or a notice if the item is gone. The header and the bottom bar read the same flags
 * to decide what can be pressed.
 */
import Save from 'lucide-react-native/icons/save';
import Trash from 'lucide-react-native/icons/trash';
import { StyleSheet, View } from 'react-native';
import type { TextKey } from '@/core/i18n/tables';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { keyboard } from '@/core/platform/keyboard';
import { MyPrimaryBottomButton } from '@/core/ui/buttons/bottomButtons';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { MyKeyboardAwareScrollView } from '@/core/ui/layout/MyKeyboardAwareScrollView';
import { FailedRequest } from '@/core/ui/lists/FailedRequest';
import { ScreenStateType, useMultipleStateHook } from '@/core/ui/lists/screenStates';
import { normalize, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { IconsHeader } from '@/features/extendedMessages/components/IconsHeader';
import { EditorHead } from '../components/EditorHead';
import { EditorMore } from '../components/EditorMore';
import { EditorTexts } from '../components/EditorTexts';
import { TaskButtonBottomComponent } from '../components/TaskButtonBottomComponent';
import { confirmDelete } from '../data/confirmDelete';
import { useEditor, type Editor, type EditorParams } from '../hooks/useEditor';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.CREATE_NEW_TASK_VERERIZI_SCREEN]: EditorParams;
  }
}

/**
 * Viewing is tested first and wins over the other flags, so an event that is open to read gets the
 * same detail title as a task. After that, being new is tested before the choice between task and
 * event.
 */
function titleOf({ isNew, isTask, isViewing }: Editor): TextKey {
  if (isViewing) return 'title_vererizi_task_detail';
  if (isNew) return isTask ? 'title_create_vererizi_add_task' : 'title_create_vererizi_add_event';
  return isTask ? 'title_create_vererizi_update_task' : 'title_create_vererizi_update_event';
}

/** A keyboard may still hand over its last word when it closes. */
const AFTER_KEYBOARD = 100;

/**
 * While viewing, the bar belongs to the stored item and is empty until there is one. While
 * editing, a person who isn't the creator gets no save button.
 */
function BottomBar({ editor }: { editor: Editor }) {
  const { stored, isViewing, isCreator, accent, submit } = editor;
  const { color } = useTheme();
  const { t } = useTranslation();
  if (isViewing) return stored ? <TaskButtonBottomComponent eventTask={stored} /> : null;
  if (!isCreator) return null;
  return (
    <MyPrimaryBottomButton
      title={t('btn_create_vererizi_add_task_save')}
      icon={<Save size={normalize(20)} color={color.primaryContrast} />}
      color={accent}
      onPress={submit}
    />
  );
}

/** Creates a task or an event, shows one, and lets its creator edit it in place. */
export function CreateVereriziScreen() {
  const editor = useEditor(useRouteParams(ScreenConstant.CREATE_NEW_TASK_VERERIZI_SCREEN));
  const { stored, isViewing, isCreator, isReady, error } = editor;
  const { color } = useTheme();
  const { t } = useTranslation();
  const { renderByState } = useMultipleStateHook(() => void editor.fetchAgain());
  // Falsy without an error, so that `loading` falls back to the loading view below; with an error,
  // the message takes its place.
  const failed = error && { type: ScreenStateType.ERROR, message: error.message };
  const loading = failed || { type: ScreenStateType.LOADING };

  function save() {
    keyboard.dismiss();
    setTimeout(editor.submit, AFTER_KEYBOARD);
  }
  function remove() {
    keyboard.dismiss();
    // A form for a new item has nothing stored yet, so there is nothing to confirm.
    if (stored) confirmDelete(stored, t);
  }

  // An item that is gone counts as content too, because waiting longer would not bring it: with
  // isGone set and isReady false, the notice is drawn. A ready editor is tested before the error,
  // so an error that comes later doesn't take the form off the screen.
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <IconsHeader
        title={t(titleOf(editor))}
        icons={[
          { Icon: Save, label: t('btn_app_save'), onPress: save, isMain: true, isHidden: isViewing || !isCreator },
          { Icon: Trash, label: t('btn_app_delete'), onPress: remove, isHidden: !stored || !isCreator },
        ]}
      />
      {renderByState(
        isReady || editor.isGone ? { type: ScreenStateType.CONTENT } : loading,
        isReady ? (
          <>
            <MyKeyboardAwareScrollView>
              <EditorHead editor={editor} />
              <EditorTexts editor={editor} />
              <EditorMore editor={editor} />
              <View style={styles.end} />
            </MyKeyboardAwareScrollView>
            <BottomBar editor={editor} />
          </>
        ) : (
          <FailedRequest message={t('error_vererizi_gone')} />
        ),
      )}
    </MySafeAreaView>
  );
}

const styles = StyleSheet.create({ end: { height: Spacing.xsl } });
