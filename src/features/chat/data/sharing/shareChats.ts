/*
 * Opens the share sheet for a folder or a group, and copies a folder's link to the clipboard. A
 * folder must have the ACTIVE status and brings its own link; a group without an invitation link
 * gets one generated first, so only that path waits before the sheet opens. Both fill the same
 * sheet props, which is why a group's id, name and avatar travel in the fields named after
 * folders.
 */
import i18n from '@/core/i18n/i18n';
import { clipboard } from '@/core/platform/clipboard';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { generateLink } from '@/core/utils/actions/makeLinks';
import { DynamicLinkType } from '@/core/utils/appLinks/dynamicLinkType';
import { showDevelopingAlert, showSuccess } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { GroupFolderStatus } from '../../constants/folders';

/** The props of the sheet that shares a link. */
export interface ShareChannelProps {
  link: string;
  folderId: string;
  folderName?: string | null;
  folderAvatar?: string | null;
  /** Other apps can be chosen, too. */
  otherApp?: boolean;
  /** Whoever isn't in the chat can't join by the link. */
  isForMembers?: boolean;
}

declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    ShareChannelBottomSheet: ShareChannelProps;
  }
}

interface Folder {
  id: string;
  name?: string | null;
  avatar?: string | null;
  status?: string | null;
  share_link?: string | null;
}

export function onShareFolder(folder: Folder) {
  if (folder.status !== GroupFolderStatus.ACTIVE) return showDevelopingAlert();
  openModal(ModalName.SHARE_CHANNEL_SHEET, {
    link: folder.share_link ?? '',
    folderId: folder.id,
    folderName: folder.name,
    folderAvatar: folder.avatar,
  });
}

interface Group {
  id: string;
  name?: string | null;
  avatar?: string | null;
  info?: { share_link?: string | null } | null;
}

export async function onShareGroup(group: Group | null | undefined, otherApp?: boolean): Promise<void> {
  if (!group) return showDevelopingAlert();
  // Taken before the link is awaited and asked again afterwards, so that a request no longer
  // wanted opens no sheet.
  const isWanted = latest();
  const invitation = group.info?.share_link;
  // An empty `share_link` counts as none here, because of `||`, and leads to a generated link.
  const link = invitation || (await generateLink({ type: DynamicLinkType.CHAT, id: group.id }));
  if (!isWanted()) return;
  // `isForMembers` is true exactly when the link was generated for want of an invitation.
  openModal(ModalName.SHARE_CHANNEL_SHEET, {
    link,
    folderId: group.id,
    folderName: group.name,
    folderAvatar: group.avatar,
    otherApp,
    isForMembers: !invitation,
  });
}

export async function onCopyLink(folder: Folder): Promise<void> {
  if (folder.status !== GroupFolderStatus.ACTIVE) return showDevelopingAlert();
  await clipboard.copy(folder.share_link ?? '');
  showSuccess(i18n.t('msg_app_copy_to_clipboard'));
}
