/*
 * Lets the user pick an album and sends media into it, then returns to the chat. The grid reports
 * the choice into a ref, and both send buttons read that ref when pressed. The job is built either
 * from the files of the message in the route or from the photo picker's current selection. It is
 * then submitted, with a schedule if there is one, before the chat is opened.
 */
import SendHorizontal from 'lucide-react-native/icons/send-horizontal';
import X from 'lucide-react-native/icons/x';
import { useRef } from 'react';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { MyPrimaryBottomButton } from '@/core/ui/buttons/bottomButtons';
import { MyHeaderButtonSave } from '@/core/ui/headers/MyHeaderButtonSave';
import { MyContainer } from '@/core/ui/layout/containers';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import type { DateInput } from '@/core/utils/dates';
import { myEmitter } from '@/core/utils/emitter';
import { hideLoading, showError, showLoading } from '@/core/utils/feedback';
import { ChatPage } from '@/features/chat/components/ChatPage';
import { submitUploadAlbums } from '@/features/chat/data/albums/uploadAlbums';
import { navigateToChat } from '@/features/chat/data/opening/openChat';
import { getCurrentSelection } from '@/features/media/data/cameraRollSelectors';
import { GroupAlbumGrid, type ChosenAlbum } from '../components/GroupAlbumGrid';
import { UploadAlbumModel } from '../functions/uploadAlbumModel';

interface AlbumListParams {
  groupId: string;
  /** Its files go into the album. Without a message, the photo picker's selection does. */
  message?: { message_id?: number; content?: { files?: readonly object[] | null } | null };
  /**
   * If it is set, it goes along with the job, and the chat is told that its schedule has been
   * used.
   */
  scheduleAt?: DateInput;
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.ALBUM_LIST_SCREEN]: AlbumListParams;
  }
}

/**
 * Runs in a fixed order: build the job, submit it, report the schedule, open the chat. The loader
 * covers the whole run, as the screen stays in view until the chat opens.
 */
async function sendToAlbum({ id, name }: ChosenAlbum, { groupId, message, scheduleAt }: AlbumListParams) {
  showLoading();
  // The message itself decides, not its files. A message with null content gives a job with an
  // empty list and doesn't fall back to the picker's selection. A message's files are used as they
  // are, while picked ones are first turned into file data.
  const job = message
    ? UploadAlbumModel.getAlbumUpload(groupId, id, name ?? undefined, message.content?.files ?? [])
    : UploadAlbumModel.generateAlbumUpload(groupId, id, name ?? undefined, getCurrentSelection());
  await submitUploadAlbums(job, scheduleAt);
  // Sent after the submission has been awaited, so a submission that throws doesn't mark the
  // schedule as used.
  if (scheduleAt) myEmitter.emit('SCHEDULE_USED', { groupId });
  // With a message, the chat opens at that message; for picked media focusMessage is undefined.
  // The finally hides the loader whether opening the chat succeeds or fails.
  await navigateToChat({ groupId, focusMessage: message?.message_id }).finally(hideLoading);
}

/** Chooses the album that picked media, or a message's media, go into. */
export function AlbumListScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const params = useRouteParams(ScreenConstant.ALBUM_LIST_SCREEN, 'groupId');
  // A ref is enough, since nothing drawn by this component depends on the choice. It starts
  // undefined, which send takes as "no album chosen".
  const chosen = useRef<ChosenAlbum>(undefined);
  // This has to stay below the hooks, which must run in the same order on each render.
  if (!params) return null;

  // Shared by the header button and the bottom button, so both check the choice in the same way
  // and show the same error without one.
  const send = () =>
    chosen.current ? void sendToAlbum(chosen.current, params) : showError(t('invalid_album_selection'));

  return (
    <ChatPage groupId={params.groupId}>
      <TitledScreen
        title={t('title_chat_add_image_to_album')}
        leftCustomComponent={<X size={normalize(24)} color={color.text[80]} />}
        rightCustomComponent={<MyHeaderButtonSave icon={SendHorizontal} title={t('btn_album_send')} />}
        onRightPress={send}
      >
        <MyTextBold role="heading" style={styles.heading}>
          {t('title_chat_add_image_to_album_list')}
        </MyTextBold>
        <MyContainer>
          <GroupAlbumGrid
            groupId={params.groupId}
            callback={album => void (chosen.current = album)}
            isHorizontal
            isSelection
            isNeedFetch
          />
        </MyContainer>
        <MyPrimaryBottomButton
          title={t('btn_album_send')}
          icon={<SendHorizontal size={normalize(20)} color={color.primaryContrast} />}
          onPress={send}
        />
      </TitledScreen>
    </ChatPage>
  );
}

const styles = StyleSheet.create({ heading: { marginHorizontal: Spacing.md, marginTop: Spacing.md } });
