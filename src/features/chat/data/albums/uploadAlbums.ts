import type { AlbumRecord } from '@/core/network/answers/albums';
import { ResponseCode } from '@/core/network/envelope';
import { asFailure, brokenFailure, isGone } from '@/core/network/failure';
import { resendLater } from '@/core/network/jobs/resendJobs';
import { isNetworkConnected } from '@/core/network/reachability';
import { chatApi } from '@/core/network/services/registry';
import { FileSource } from '@/core/network/upload/vocabulary';
import { database } from '@/core/storage/database/database';
import { personal } from '@/core/storage/personal';
import { getUid } from '@/core/storage/signInKeys';
import { addMilliseconds, getNow, type DateInput } from '@/core/utils/dates';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { isLocalUrl } from '@/core/utils/files/mediaUrls';
import { latest } from '@/core/utils/generation';
import { cloneObject } from '@/core/utils/objects';
import { isEmpty } from '@/core/utils/values';
import { MessageState } from '../../constants/messageTypes';
import { MessageModel } from '../../functions/messageModel';
import { storeMessages } from '../messages/storeMessages';
import { FileStore } from '../sending/fileStore';
import { tellSuccess, type SendCallbacks } from '../sending/sendMessage';
import { cancelUpload, getUploadControllers, UploadStatusStore } from '../sending/uploadProgress';
import { getChatStore } from '../store/chatStore';
import { selectUploadAlbum, type UploadAlbum, type UploadAlbumFile } from '../store/chatStoreState';
import { getChatStore2 } from '../store/databaseChatStore';
import { announceAlbum, mergeAlbum, summaryOf } from './albumMessage';

type Upload = UploadAlbum & { messageId: string };

const isKnown = ({ groupId, albumId, id }: UploadAlbum) => !getChatStore().hasStartUploadAlbum(groupId, albumId, id);

/** Writes the message that the chat shows while the photos are uploading. */
async function writePlaceholder({ id, groupId, albumId, name, files = [] }: UploadAlbum, scheduleAt?: DateInput) {
  const data = { id: albumId, group_id: groupId, name, upload_id: id, ...summaryOf(files) };
  const message = MessageModel.generateAlbumMessage(groupId, getUid(), data, scheduleAt);
  await database.write(storeMessages([message]));
  return message.id;
}

declare module '@/core/utils/emitter' {
  interface EventPayloads {
    [EmitEventConstant.UPLOAD_ALBUM_ID]: { groupId: string; albumId: string; id: string };
  }
}

/**
 * Uploads photos to a group's album, then posts a message about them. Resolves once the upload has started. An
 * unfinished upload is submitted again after each reconnection and continues where it stopped.
 */
export async function submitUploadAlbums(
  upload: UploadAlbum,
  scheduleAt?: DateInput,
  callbacks: SendCallbacks = {},
): Promise<void> {
  const { id, groupId, albumId } = upload;
  const isWanted = latest();
  try {
    if (!isKnown(upload)) myEmitter.emit(EmitEventConstant.UPLOAD_ALBUM_ID, { groupId, albumId, id });
    const messageId = upload.messageId || (await writePlaceholder(upload, scheduleAt));
    if (!isWanted()) return;
    // An upload from the store is frozen, but it has its `messageId` already.
    if (!upload.messageId) upload.messageId = messageId;
    const started = { ...upload, messageId, state: MessageState.STATE_SENDING };
    getChatStore().createOrUpdateUploadAlbums(groupId, [started]);
    void new AlbumRun(cloneObject(started), callbacks).start();
  } catch (error) {
    callbacks.onFailure?.(error);
  }
}

/** The uploads whose connection has come back while they were running. */
const reconnected = personal(new Set<string>());

/** Submits an upload after a reconnection. A running one is left alone, and submitted again only if it then fails. */
export async function resumeUploadAlbum(upload: UploadAlbum) {
  if (upload.state === MessageState.STATE_SENDING && getUploadControllers().has(upload.id)) reconnected.add(upload.id);
  else await submitUploadAlbums(upload);
}

/** By upload id: the running request that adds the photos to the album. It can't be cancelled, only awaited. */
const finishing = new Map<string, Promise<void>>();

/** One attempt at an upload. The person or a newer attempt can cancel it at any time. */
class AlbumRun {
  private readonly controllers = new Set<AbortController>();
  private readonly isWanted = latest();

  constructor(
    private readonly upload: Upload,
    private readonly callbacks: SendCallbacks,
  ) {
    cancelUpload(upload.id);
    reconnected.delete(upload.id);
    getUploadControllers().set(upload.id, this.controllers);
  }

  private get isCurrent() {
    return this.isWanted() && getUploadControllers().get(this.upload.id) === this.controllers;
  }

  async start(): Promise<void> {
    const { upload, callbacks } = this;
    try {
      await finishing.get(upload.id);
      if (!this.isCurrent) return;
      if (!isKnown(upload)) return this.end();
      const files = await this.findNewFiles();
      if (!files || !this.isCurrent) return;
      if (files.length === 0) {
        if (upload.isAdding) return await this.announce(await this.fetchAlbum(), upload.files ?? []);
        tellSuccess(callbacks);
        return await this.drop();
      }
      const isComplete = await this.uploadFiles(files);
      if (!this.isCurrent) return;
      if (!isComplete) {
        resendLater(brokenFailure('unanswered'), upload.id);
        return this.fail();
      }
      const adding = this.addToAlbum(files);
      finishing.set(
        upload.id,
        adding.catch(() => {}),
      );
      await adding.finally(() => finishing.delete(upload.id));
    } catch (error) {
      if (!this.isWanted()) return;
      this.fail();
      resendLater(error, this.upload.id);
      if (isGone(error)) await this.drop();
      callbacks.onFailure?.(error);
    }
  }

  /** The files that aren't in the album yet; undefined if the server couldn't be asked. */
  private async findNewFiles(): Promise<UploadAlbumFile[] | undefined> {
    const { albumId, files = [] } = this.upload;
    if (!isNetworkConnected()) {
      this.fail();
      return undefined;
    }
    if (files.length === 0) return [];
    try {
      const { medias } = await chatApi.checkDuplicatePhotos({ album_id: albumId, medias: files });
      // Only what the person has picked may leave the device, whatever file the response names.
      const picked = new Map(files.map(file => [file.url, file]));
      const lacking = medias.flatMap(media => (isLocalUrl(media.url) ? (picked.get(media.url) ?? []) : media));
      return cloneObject(lacking) as UploadAlbumFile[];
    } catch (error) {
      if (!this.isCurrent) return undefined;
      // The album was deleted, so a retry can't succeed.
      if (asFailure(error).code === ResponseCode.BAD_REQUEST) await this.drop();
      else this.fail();
      resendLater(error, this.upload.id);
      return undefined;
    }
  }

  /** Uploads the files one by one and replaces each in `files` by the server's record. False if any failed. */
  private async uploadFiles(files: UploadAlbumFile[]): Promise<boolean> {
    const { id } = this.upload;
    let uploaded = files.filter(({ url }) => !isLocalUrl(url)).length;
    UploadStatusStore.setUploadProgress(id, uploaded);
    this.keep({ files });
    let isComplete = true;
    for (const [place, file] of files.entries()) {
      if (!isLocalUrl(file.url)) continue;
      if (!this.isCurrent) return false;
      const stop = new AbortController();
      this.controllers.add(stop);
      const stored = await FileStore.handleUploadFileChat(file, FileSource.CHAT, stop);
      this.controllers.delete(stop);
      if (isEmpty(stored)) {
        isComplete = false;
        continue;
      }
      // Save the progress, so that a retry doesn't upload this file again.
      files[place] = stored as UploadAlbumFile;
      if (this.mayWrite) getChatStore().replaceUploadFile(this.upload, place, stored as UploadAlbumFile);
      uploaded += 1;
      if (this.isCurrent) UploadStatusStore.setUploadProgress(id, uploaded);
    }
    const now = getNow();
    // Albums are sorted newest first, so the first picked photo gets the latest time.
    files.forEach((file, place) => (file.created_at = addMilliseconds(now, files.length - place).toISOString()));
    this.keep({ files });
    return isComplete;
  }

  /** A stopped attempt still saves what it has uploaded, unless the upload is gone or a newer attempt has taken over. */
  private get mayWrite() {
    const running = getUploadControllers().get(this.upload.id);
    const isReplaced = running !== undefined && running !== this.controllers;
    return this.isWanted() && !isReplaced && isKnown(this.upload);
  }

  private keep(change: Pick<UploadAlbum, 'files' | 'isAdding'>) {
    if (!this.mayWrite) return;
    const { id, groupId, albumId } = this.upload;
    getChatStore().createOrUpdateUploadAlbums(groupId, [{ id, groupId, albumId, ...change }]);
  }

  private async addToAlbum(files: UploadAlbumFile[]) {
    // Saved before the request goes out: its answer may be lost, or the app closed.
    this.keep({ isAdding: true });
    const { album } = await chatApi.addImagesToAlbum({ album_id: this.upload.albumId, images: files });
    await this.announce({ ...album, group_id: this.upload.groupId }, files);
  }

  private async fetchAlbum(): Promise<AlbumRecord> {
    const { groupId, albumId } = this.upload;
    return { id: albumId, group_id: groupId, ...(await chatApi.getImagesFromAlbum({ album_id: albumId })) };
  }

  /** The album has the photos now. Tells the chat, and ends the upload. */
  private async announce(album: AlbumRecord, files: UploadAlbumFile[]) {
    const { upload } = this;
    if (!this.isWanted()) return;
    tellSuccess(this.callbacks);
    const announce = await announceAlbum(upload.messageId, album, files);
    if (!this.isWanted()) return;
    getChatStore().updateUploadAlbumSuccess(upload);
    mergeAlbum(album);
    this.end();
    void announce?.();
  }

  private end() {
    if (this.isCurrent) cancelUpload(this.upload.id);
  }

  /** Marks the upload as failed. It stays in the store for a retry. */
  private fail() {
    if (!this.isCurrent) return;
    const { id, groupId, albumId } = this.upload;
    getChatStore().updateUploadAlbumsState(groupId, albumId, id, MessageState.STATE_FAILED);
    this.end();
    UploadStatusStore.remove(id);
    const stored = selectUploadAlbum(getChatStore(), groupId, albumId, id);
    if (reconnected.delete(id) && stored) void submitUploadAlbums(stored);
  }

  /** Removes the upload and its placeholder message. */
  private async drop() {
    this.end();
    getChatStore().updateUploadAlbumSuccess(this.upload, true);
    await getChatStore2().deleteMessage(this.upload.messageId);
  }
}
