/*
 * Sends folder changes to the server and brings the chat store in line once the server has
 * accepted them. Each action runs under `underOverlay`: its first callback makes the request, and
 * leaving, deleting and saving touch the store in the second. Creating and updating share `save`,
 * which uploads the picture, sends the request and stores the returned folder; they differ only in
 * the function they pass for sending.
 */
import i18n from '@/core/i18n/i18n';
import { goBack } from '@/core/navigation/navigation';
import type { FolderRecord } from '@/core/network/answers/folders';
import { createOnce } from '@/core/network/createOnce';
import { unlessGone } from '@/core/network/failure';
import type { FolderRequest } from '@/core/network/services/chat';
import { chatApi } from '@/core/network/services/registry';
import { hasGaps } from '@/core/network/shapes';
import type { UploadFile } from '@/core/network/upload/vocabulary';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { showSuccess } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { getChatStore } from '@/features/chat/data/store/chatStore';
import { NON_PIN } from '../constants/folders';
import { folderValues } from '../functions/folderForm';
import { uploadPicture } from './uploadPicture';

/** Saves the order of the folder tabs. */
export const updatePinFolder = (folders: readonly string[]) =>
  underOverlay(async () => {
    await chatApi.updatePinGroupFolder({ folders });
    // Also outdates a list that was requested before the save.
    const isNewest = latest('folders');
    // The order that was just saved is read back from the server; if a later request has outdated
    // this one meanwhile, its answer is dropped.
    const { groups } = await chatApi.fetchGroupFolders();
    if (isNewest()) getChatStore().createOrUpdateFolders(groups, !hasGaps(groups));
  });

/** `assignee` is the user who takes over as the folder's admin. */
export const leaveGroupFolder = (group_id: string, assignee?: string) =>
  underOverlay(
    () => unlessGone(chatApi.leaveGroupFolder({ group_id, assignee })),
    () => {
      // Comes after the request, so a refusal keeps the tab: an owner who names no successor stays
      // in the folder, and the action resolves to false.
      getChatStore().deleteFolders([group_id]);
      showSuccess(i18n.t('msg_leave_folder_success'));
    },
  );

export const deleteFolder = (group_id: string) =>
  underOverlay(
    () => unlessGone(chatApi.deleteGroupFolder({ group_id })),
    () => {
      getChatStore().deleteFolders([group_id]);
      showSuccess(i18n.t('msg_delete_group_chat_success'));
      goBack();
    },
  );

/** What there is to edit in a folder now. */
export async function fetchFolderValues(group_id: string, ownCountry: string | undefined) {
  const folder = await chatApi.fetchGroupFolderDetail({ group_id });
  // A member without `is_active` counts as active. If the folder has no member list, the result
  // stays undefined, which the form reads as "not known" rather than as empty.
  const members = folder.members?.filter(member => member.is_active !== false);
  return folderValues(
    folder,
    members?.map(({ member_id }) => member_id),
    ownCountry,
  );
}

export interface FolderForm extends FolderRequest {
  /** A newly picked picture. */
  avatarLocal?: readonly UploadFile[];
}

/** Uploads the picture, sends the request and stores the folder. Resolves to undefined on failure. */
async function save({ avatarLocal, ...request }: FolderForm, send: (request: FolderRequest) => Promise<FolderRecord>) {
  // `underOverlay` resolves to whether it succeeded, not to the answer, so the folder is carried
  // out through this variable.
  let saved: FolderRecord | undefined;
  await underOverlay(
    async isWanted => {
      const avatar = await uploadPicture(avatarLocal);
      // Checked after the upload, which can take a while: if the save is no longer wanted by then,
      // nothing is sent or stored.
      return isWanted() ? send({ ...request, avatar }) : undefined;
    },
    folder => {
      saved = folder;
      if (folder) getChatStore().createOrUpdateFolders([folder]);
    },
  );
  return saved;
}

/**
 * Used both for the request and for the listed folders, so the two can be compared. Trimming makes
 * "Shop " and "Shop" the same: both give "folder: Shop".
 */
const whatOf = ({ name }: { name?: string | null }) => `folder: ${name?.trim()}`;

const createFolderOnce = (request: FolderRequest, keptAs: string | undefined) =>
  createOnce({
    what: whatOf(request),
    keptAs,
    members: request.members,
    readKnown: () => Object.keys(getChatStore().groupFolders.byId),
    create: () => chatApi.createGroupFolder(request),
    async find(isNew) {
      const { groups } = await chatApi.fetchGroupFolders();
      return groups.find(folder => isNew(folder, whatOf(folder)));
    },
    // The form may have changed since the attempt whose answer was lost, so the current request is
    // sent to the folder that was found. Saved first without members and then with one, the folder
    // ends up with that member.
    update: ({ id }) => chatApi.updateGroupFolder({ ...request, group_id: id }),
  });

/** `keptAs` is the name of the form's draft. */
export const createFolder = (form: FolderForm, keptAs?: string) =>
  save(form, async request => ({ ...(await createFolderOnce(request, keptAs)), pinned: NON_PIN }));

export async function updateFolder({ group_id, ...form }: FolderForm & { group_id: string }) {
  // `save` gives undefined on failure, so the success message depends on the folder being there.
  const folder = await save(form, request => chatApi.updateGroupFolder({ ...request, group_id }));
  if (folder) showSuccess(i18n.t('msg_update_folder_success'));
  return folder;
}
