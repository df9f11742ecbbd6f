import i18n from '@/core/i18n/i18n';
import { isMe } from '@/core/storage/signInKeys';
import { askForText } from '@/core/ui/modals/askForText';
import { openActionSheet } from '@/core/ui/modals/modalRegistry';
import { normalize } from '@/core/ui/sizes';
import { lightTheme } from '@/core/ui/theme/theme';
import { saveFileAskPermission } from '@/core/utils/actions/saveFiles';
import { showAlertDialog, showDevelopingAlert, showError } from '@/core/utils/feedback';
import { getOriginMediaDownloadUrl } from '@/core/utils/files/mediaRecords';
import { ChatIcon } from '@/features/chat/components/ChatIcon';
import { AlbumAction } from '@/features/chat/constants/albumAction';
import { isGroupOwner } from '@/features/chat/data/groups/groupRights';
import { fetchGroupById } from '@/features/chat/data/groups/observeGroups';
import type { StoredAlbum } from '@/features/chat/data/store/chatStoreState';
import { albumOptions, imageInAlbumOptions, type AlbumMenuEntry } from '@/features/chat/functions/groupMenus';
import type { GridImage } from '../constants/gridImage';
import { createAlbum, deleteAlbum, deleteImagesInAlbum, updateAlbum } from '../data/albums';
import { useDownloadAlbum as downloadAlbum } from '../data/downloadAlbum';

/** Whoever is no longer in the group, and so hasn't stored it, doesn't own it. */
const ownsGroup = async (groupId: string) => isGroupOwner(await fetchGroupById(groupId).catch(() => undefined));

export function confirmDeletion(question: string, onConfirmed: () => unknown) {
  showAlertDialog({
    message: i18n.t(question),
    buttons: [
      { text: i18n.t('btn_alert_dialog_cancel'), style: 'cancel' },
      { text: i18n.t('btn_alert_dialog_ok'), onPress: () => void onConfirmed() },
    ],
  });
}

export const confirmDeleteAlbum = (groupId: string, albumId: string, goBackAfter = false) =>
  confirmDeletion('title_album_delete_confirm', () => deleteAlbum(groupId, albumId, goBackAfter));

export const confirmDeleteImages = (
  groupId: string,
  request: { album_id: string; image_ids: string[] },
  goBackAfter = false,
) => confirmDeletion('title_album_image_delete_confirm', () => deleteImagesInAlbum(groupId, request, goBackAfter));

const askForName = (titleKey: string, text: string, save: (name: string) => Promise<boolean>) =>
  askForText({ title: i18n.t(titleKey), hint: i18n.t('hint_chat_option_group_album_named'), text }, save);

export const askForNewAlbum = (groupId: string, onCreated?: (id: string) => void) =>
  askForName('title_chat_option_group_album_named', '', name =>
    createAlbum({ group_id: groupId, name }, false, onCreated),
  );

function openMenu(entries: AlbumMenuEntry[], actions: Partial<Record<AlbumAction, () => unknown>>) {
  openActionSheet({
    title: i18n.t('title_chat_option_group_album_options'),
    datas: entries.map(({ type, name, icon, isDestructive }) => {
      const color = isDestructive ? lightTheme.color.accents.primary : undefined;
      return {
        id: type,
        name,
        icon: <ChatIcon name={icon} size={normalize(22)} color={color} />,
        nameStyle: color ? { color } : undefined,
      };
    }),
    onPress: entry => void (entry && actions[entry.id]?.()),
  });
}

/** Everybody may download an album. Its creator and the group's owner may also rename and delete it. */
export async function openAlbumMenu(
  groupId: string,
  { id, name, owner, images }: StoredAlbum,
  goBackAfterDeletion = false,
) {
  openMenu(albumOptions(isMe(owner) || (await ownsGroup(groupId))), {
    [AlbumAction.EDIT]: () =>
      askForName('title_chat_option_group_album_edit_name', name ?? '', typed =>
        updateAlbum(groupId, { album_id: id, name: typed }),
      ),
    [AlbumAction.DOWNLOAD]: () => downloadAlbum(id, images),
    [AlbumAction.DELETE]: () => confirmDeleteAlbum(groupId, id, goBackAfterDeletion),
  });
}

/** Without an album the picture belongs to a message, and can't be deleted here. */
export async function openImageMenu(groupId: string, albumId: string | undefined, image: GridImage) {
  const canDelete = !!albumId && (isMe(image.owner) || (await ownsGroup(groupId)));
  openMenu(imageInAlbumOptions(canDelete), {
    [AlbumAction.EDIT]: () => showDevelopingAlert(),
    [AlbumAction.DOWNLOAD]: () =>
      saveFileAskPermission(getOriginMediaDownloadUrl(image), undefined, image.origin_name).catch((error: Error) =>
        showError(error.message),
      ),
    [AlbumAction.DELETE]: () =>
      albumId && confirmDeleteImages(groupId, { album_id: albumId, image_ids: [String(image.id)] }),
  });
}
