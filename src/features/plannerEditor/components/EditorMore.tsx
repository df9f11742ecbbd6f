import MessageCircle from 'lucide-react-native/icons/message-circle';
import Repeat from 'lucide-react-native/icons/repeat';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MySecondaryButton } from '@/core/ui/buttons/MySecondaryButton';
import { AssetType } from '@/core/ui/media/assetType';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { onViewFileAttach } from '@/core/utils/actions/viewFiles';
import { navigateToChat } from '@/features/chat/data/opening/openChat';
import { ExtendMediaComponent } from '@/features/extendedMessages/components/ExtendMediaComponent';
import type { FileSelectedModel } from '@/features/media/functions/selectedFile';
import { onOwnDays } from '@/features/planner/functions/itemDays';
import { HorizontalUploadFileComponent } from '@/features/posts/components/HorizontalUploadFileComponent';
import { pickDocuments } from '@/features/posts/data/pickDocuments';
import { withRepeat } from '../functions/repeatSettings';
import { repeatSummary } from '../functions/repeatSummary';
import type { Editor } from '../hooks/useEditor';
import { FormRow } from './FormRow';
import { MediaStrip } from './MediaStrip';
import { TimeLineStatusComponent } from './TimeLineStatusComponent';
import { UploadFileComponent } from './UploadFileComponent';

function RepeatRow({ editor }: { editor: Editor }) {
  const { form, accent, edit } = editor;
  const { t } = useTranslation();
  const rule = onOwnDays(form);
  const choose = () =>
    navigate(ScreenConstant.VERERIZI_REPEAT_SETTING_SCREEN, {
      data: rule,
      minDate: rule.from_date,
      callback: chosen => edit(now => withRepeat(now, chosen)),
    });
  return (
    <FormRow Icon={Repeat} accent={accent} onPress={editor.isCreator ? choose : undefined} style={styles.repeat}>
      <MyTextSm autolink={false}>{repeatSummary(rule, t)}</MyTextSm>
    </FormRow>
  );
}

function Media({ editor }: { editor: Editor }) {
  const { images } = editor.form;
  if (!editor.isCreator) return images.length > 0 && <MediaStrip items={images} />;
  return (
    <ExtendMediaComponent values={images} assetType={AssetType.All} onchange={list => editor.edit({ images: list })} />
  );
}

function Files({ editor }: { editor: Editor }) {
  const { isCreator, isViewing, latest, edit } = editor;
  const { t } = useTranslation();
  const files = editor.form.attachment_files;
  const shared = {
    files,
    labelText: t('title_create_vererizi_upload_file'),
    isRequire: false,
    viewFileAttach: (file: FileSelectedModel) => void onViewFileAttach(file, files),
  };
  if (!isCreator) {
    if (files.length === 0) return null;
    return <UploadFileComponent {...shared} isHorizontal canAction={false} containerStyle={styles.files} />;
  }
  const pick = async () => {
    editor.startEditing();
    edit({ attachment_files: await pickDocuments(() => latest.current.attachment_files, ['image/*']) });
  };
  return (
    <HorizontalUploadFileComponent
      {...shared}
      canAction={!isViewing}
      handleDocumentSelection={() => void pick()}
      removeItemFile={(_, position) => edit({ attachment_files: files.filter((_, i) => i !== position) })}
    />
  );
}

/** How the item repeats, its chat, its media and files, and what has happened to it. */
export function EditorMore({ editor }: { editor: Editor }) {
  const { stored, isViewing } = editor;
  const { color } = useTheme();
  const { t } = useTranslation();
  const groupId = stored?.group_chat_id;
  return (
    <>
      <RepeatRow editor={editor} />
      {/* An unsent item has no chat yet. */}
      {!!groupId && (
        <MySecondaryButton
          title={t('btn_vererizi_task_detail_goto_chat')}
          icon={<MessageCircle size={normalize(20)} color={color.text[80]} />}
          onPress={() => void navigateToChat({ groupId, isGroupVererizi: true, needFetchGroupDetail: false })}
          style={styles.chat}
        />
      )}
      <Media editor={editor} />
      <Files editor={editor} />
      {isViewing && stored && (
        <View style={[styles.history, { borderColor: color.interface[30] }]}>
          <TimeLineStatusComponent eventDetail={stored} />
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  repeat: { marginHorizontal: Spacing.md, marginTop: Spacing.sm },
  chat: { marginTop: Spacing.sm },
  files: { marginTop: Spacing.smd },
  history: { marginTop: Spacing.md, paddingTop: Spacing.md, borderTopWidth: 1 },
});
