/*
 * Runs one form for two jobs: writing a new note, for one chat or several, and editing an existing
 * one. The route's params choose the job and the starting values. For an edit, the message comes
 * from the params or is looked up by its number, and is then held in state. `useCheckedForm` holds
 * the typed values under the key `keptAs`, and saving passes them to `saveNote`. Deleting ends the
 * form under the same key, after the recall has succeeded.
 */
import Save from 'lucide-react-native/icons/save';
import Trash from 'lucide-react-native/icons/trash';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { endForm } from '@/core/navigation/formPages';
import { getPreviousScreen, goBack } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { MySaveBottomButton } from '@/core/ui/buttons/bottomButtons';
import { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { MyDivider } from '@/core/ui/layout/dividers';
import { MyKeyboardAvoidingView } from '@/core/ui/layout/formBodies';
import { AssetType } from '@/core/ui/media/assetType';
import { normalize, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useIsInFront } from '@/core/ui/useIsInFront';
import { onViewFileAttach } from '@/core/utils/actions/viewFiles';
import { useShadowValue } from '@/core/utils/hooks/useShadowValue';
import { handleOf } from '@/features/chat/data/messages/changeMessage';
import { useMessage } from '@/features/messages/hooks/useMessage';
import { HorizontalUploadFileComponent } from '@/features/posts/components/HorizontalUploadFileComponent';
import { pickDocuments } from '@/features/posts/data/pickDocuments';
import { ExtendMediaComponent } from '../components/ExtendMediaComponent';
import { IconsHeader } from '../components/IconsHeader';
import { confirmDeleteNote } from '../data/confirmDeleteNote';
import { fetchNote, saveNote, type NoteTarget } from '../data/saveNote';
import { EMPTY_NOTE, formOf, TEXT_LENGTH, TITLE_LENGTH } from '../functions/noteForm';
import type { SourceMessage } from '../functions/noteForm';

/**
 * `editedId` and `rowId` are left out because the screen takes both from the message it edits.
 */
interface EditorParams extends Omit<NoteTarget, 'editedId' | 'rowId'> {
  /** Edits `message`, or the stored message with the number `messageId`. */
  isEdit?: boolean;
  /** Starts a new note from `message`, with `link` in place of its text. */
  isEditBeforeSend?: boolean;
  message?: SourceMessage;
  /**
   * Matters when `message` is absent, since a message that was passed along is not replaced by the
   * stored one.
   */
  messageId?: number;
  link?: string;
  /** The text that a new note starts with. */
  messageText?: string;
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.CREATE_EXTEND_MESSAGE]: EditorParams;
  }
}

/**
 * `link` counts only together with `isEditBeforeSend`, and `messageText` only without it.
 */
const startOf = ({ isEditBeforeSend, message, link, messageText = '' }: EditorParams) =>
  isEditBeforeSend ? formOf(message, link) : { ...EMPTY_NOTE, text: messageText };

/** The note's own screen has nothing to show any more, so it closes too. */
function leaveDeletedNote(keptAs: string) {
  // Read before the form is ended, because the answer depends on which screen is in front at that
  // moment.
  const hasOwnScreen = getPreviousScreen()?.name === ScreenConstant.EXTEND_MESSAGE_DETAIL;
  endForm(keptAs);
  if (hasOwnScreen) goBack();
}

/** Writes or edits a note: a long message with a title, photos, videos and documents. */
export function CreateExtendMessageScreen() {
  const params = useRouteParams(ScreenConstant.CREATE_EXTEND_MESSAGE);
  const { groupId = '', isEdit, groupIds, callback } = params;
  const { t } = useTranslation();
  const { color } = useTheme();
  const isInFront = useIsInFront();
  const stored = useMessage(groupId, params.messageId);
  // Kept as it was found: once a scheduled note has gone out, its number belongs to the next one that is scheduled.
  const [message, setMessage] = useState(params.message);
  // Setting state during render makes React render again at once with the new value. The check on
  // `message` lets this happen a single time, so it can't loop, and later changes of `stored` are
  // ignored.
  if (!message && stored) setMessage(stored);
  // Undefined for a new note, and also for an edit whose message isn't found yet or has no number.
  const editedId = (isEdit && message?.message_id) || undefined;
  const start = startOf(params);
  // Editing row `r1` in chat `g1` gives `NOTE_g1_r1`. A new note for the chats `a` and `b` gives
  // `NOTE_a,b_` followed by its starting values as JSON, so notes that start differently don't
  // share a key.
  const keptAs = `NOTE_${groupIds ?? groupId}_${isEdit ? message?.id : JSON.stringify(start)}`;
  // An edit has no `record` until the message is found, and `fetchNewest` asks the server for the
  // present version by the row's id. A new note has its start at once.
  const form = useCheckedForm(
    EMPTY_NOTE,
    {},
    isEdit
      ? { record: message && formOf(message), fetchNewest: () => fetchNote(groupId, message?.id ?? ''), keptAs }
      : { start, keptAs, formerly: `NOTE_${groupId}_` },
  );
  const { medias, files } = form.values;
  // Picking documents takes time, and the list can change meanwhile. The picker therefore gets a
  // function that reads this value when it is called, not the `files` of the render in which the
  // button was tapped.
  const latestFiles = useShadowValue(files);
  // Takes the whole new list, not an addition. Removing a file goes by position, so of two
  // identical entries just the tapped one goes.
  const setFiles = form.change('files');

  const save = () => {
    // Without a number, `saveNote` would take the edit for a new note and create a second one, so
    // nothing is sent until the message is known.
    if (isEdit && !editedId) return;
    void form.submit(note => saveNote(note, { groupId, editedId, rowId: message?.id, groupIds, callback }));
  };
  const remove = () => {
    if (!editedId || !message?.id) return;
    const target = handleOf({ id: message.id, message_id: editedId });
    // The recall ends some time after the dialog is confirmed. If the person has moved on by then,
    // leaving here would close a screen that has nothing to do with the note.
    confirmDeleteNote(groupId, target, () => isInFront() && leaveDeletedNote(keptAs));
  };

  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <IconsHeader
        title={t(isEdit ? 'title_edit_note_message' : 'title_create_note_message')}
        icons={[
          { Icon: Save, label: t('btn_app_save'), onPress: save, isMain: true },
          { Icon: Trash, label: t('title_message_action_delete'), onPress: remove, isHidden: !isEdit },
        ]}
      />
      <MyKeyboardAvoidingView>
        <TextInputView
          {...form.field('title')}
          isShowCount
          label={t('title_create_extend_message_title')}
          placeholder={t('hint_create_announcement_content')}
          maxLength={TITLE_LENGTH}
        />
        <TextInputView
          {...form.field('text')}
          isShowCount
          multiline
          isShowClearAll={false}
          label={t('title_create_extend_message_detail')}
          placeholder={t('hint_chat_input')}
          maxLength={TEXT_LENGTH}
          textInputStyle={styles.text}
        />
        <MyDivider style={styles.divider} />
        <ExtendMediaComponent values={medias} onchange={form.change('medias')} assetType={AssetType.All} />
        <HorizontalUploadFileComponent
          files={files}
          isRequire={false}
          handleDocumentSelection={() => void pickDocuments(() => latestFiles.current).then(setFiles)}
          removeItemFile={(_, position) => setFiles(files.filter((_, i) => i !== position))}
          viewFileAttach={file => void onViewFileAttach(file, files)}
          styles={styles.documents}
        />
      </MyKeyboardAvoidingView>
      <MySaveBottomButton onPress={save} />
    </MySafeAreaView>
  );
}

const styles = StyleSheet.create({
  text: { height: normalize(200) },
  divider: { marginTop: Spacing.md },
  documents: { marginVertical: Spacing.smd },
});
