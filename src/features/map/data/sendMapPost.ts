import type { MapPost } from '@/core/network/answers/map';
import { asFailure, brokenFailure, isRefusal, type RequestFailure, unlessGone } from '@/core/network/failure';
import { resendLater } from '@/core/network/jobs/resendJobs';
import { keepTrying } from '@/core/network/keepTrying';
import { isNetworkConnected } from '@/core/network/reachability';
import type { MapPostRequest } from '@/core/network/services/map';
import { mapApi } from '@/core/network/services/registry';
import { hasGaps } from '@/core/network/shapes';
import { FileSource, type UploadFile } from '@/core/network/upload/vocabulary';
import { personal } from '@/core/storage/personal';
import { getUid } from '@/core/storage/signInKeys';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { showError } from '@/core/utils/feedback';
import { isLocalUrl } from '@/core/utils/files/mediaUrls';
import { getFileName } from '@/core/utils/files/paths';
import { latest } from '@/core/utils/generation';
import { DEFAULT_PAGE_COUNT } from '@/core/utils/globalVariable';
import { uuid } from '@/core/utils/identity';
import { mergeChanges } from '@/core/utils/mergeChanges';
import { cloneObject } from '@/core/utils/objects';
import { isEmpty } from '@/core/utils/values';
import { MessageState } from '@/features/chat/constants/messageTypes';
import { FileStore } from '@/features/chat/data/sending/fileStore';
import { cancelUpload, getUploadControllers, UploadStatusStore } from '@/features/chat/data/sending/uploadProgress';
import { FileDataModel, type PickedFile } from '@/features/chat/functions/messageModel';
import { ALL_AUDIENCES } from '../constants/audiences';
import { getMapStore } from './mapStore';
import type { PendingMapPost } from './mapStoreState';
import { notePostChange } from './postAnswers';

declare module '@/core/utils/emitter' {
  interface EventPayloads {
    /** The server has taken a new or changed post. */
    [EmitEventConstant.MAP_POST_CREATE_UPDATE]: { post: MapPost };
    [EmitEventConstant.MAP_POST_DELETED]: { postId: string };
  }
}

/** What the editor hands over. Without `imagesSelected`, a change keeps the post's pictures. */
export interface MapPostForm extends MapPostRequest {
  imagesSelected?: readonly PickedFile[];
  /** The addresses of the post's pictures when its editor opened. */
  picturesBefore?: readonly string[];
}

export interface MapPostCallbacks {
  /** Without a post, there was nothing to send. */
  onSuccess?: (post?: MapPost) => void;
  /** Only called when the request itself has failed. */
  onFailure?: (failure: RequestFailure) => void;
}

export const CreateMapPostRequest = {
  generateRequestExtension({ imagesSelected, ...request }: MapPostForm): PendingMapPost {
    const images = imagesSelected?.map(FileDataModel.generateFileDataFromSelectedFile) as UploadFile[] | undefined;
    const keepsPictures = !images && !!request.post_id;
    const post = { ...request, id: uuid(), state: MessageState.STATE_SENDING };
    return keepsPictures ? post : { ...post, images: images ?? [] };
  },
};

/** The requests that create or change a post and have no answer yet, by the pending post's id. */
const posting = new Map<string, Promise<MapPost | undefined>>();

/** The posts whose connection has come back while they were being sent. */
const reconnected = personal(new Set<string>());

const MOST_PAGES = 50;

/** The person's own posts, as the server has them now. */
export async function* readOwnPosts(): AsyncGenerator<MapPost> {
  for (let page_number = 1; page_number <= MOST_PAGES; page_number++) {
    const { posts } = await mapApi.fetchMapPostList({
      creator_id: getUid(),
      privacy_settings_filters: [...ALL_AUDIENCES],
      sort_by: 'created_at',
      page_count: DEFAULT_PAGE_COUNT,
      page_number,
    });
    yield* posts;
    if (posts.length < DEFAULT_PAGE_COUNT) return;
  }
}

/** A new post's files were uploaded for it alone, so their names tell it from any other. */
async function findCopy({ images = [] }: PendingMapPost): Promise<MapPost | undefined> {
  const names = new Set(images.map(({ url }) => getFileName(url)));
  for await (const post of readOwnPosts()) {
    if (post.files?.length && post.files.every(file => names.has(getFileName(file.file_data?.url)))) return post;
  }
  return undefined;
}

/** What the server is told of a pending post. */
const bodyOf = ({
  id: _id,
  state: _state,
  isUnsettled: _isUnsettled,
  requestId: _requestId,
  refusal: _refusal,
  picturesBefore: _picturesBefore,
  ...body
}: PendingMapPost) => body;

/**
 * The answer to the request can be lost, so the server is asked for the post before it is sent again. Nothing is sent if
 * the person has removed the post or signed out by then.
 */
async function createPost(post: PendingMapPost, isWanted: () => boolean): Promise<MapPost> {
  const { id } = post;
  // `post` may have been read before an earlier attempt.
  const pending = getMapStore().getPendingMapPost(id);
  const known = pending?.isUnsettled && (await findCopy(post));
  if (known) return known;
  if (!isWanted()) throw brokenFailure('cancelled');
  // Saved before the request goes out: the app may be closed at any moment.
  getMapStore().createOrUpdatePendingMapPost({ id, isUnsettled: true });
  try {
    return (await mapApi.createMapPost({ ...bodyOf(post), request_id: pending?.requestId ?? id })).post;
  } catch (error) {
    if (isRefusal(error)) {
      if (isWanted()) getMapStore().createOrUpdatePendingMapPost({ id, isUnsettled: undefined, requestId: uuid() });
      throw error;
    }
    const copy = await findCopy(post).catch(() => undefined);
    if (copy) return copy;
    throw error;
  }
}

/** Another device may have added and removed pictures, too, while the editor was open or the change was waiting. */
async function withNewestPictures(post_id: string, images: readonly UploadFile[], before: readonly string[]) {
  const { post } = await mapApi.fetchPostDetail({ post_id });
  if (!post.files || hasGaps(post.files)) return images;
  const newest = post.files.flatMap(({ file_data }) => file_data ?? []);
  const listed = (files: readonly UploadFile[]) => ({ urls: files.map(({ url }) => url ?? '') });
  const { urls } = mergeChanges({ urls: [...before] }, listed(images), listed(newest));
  return urls.flatMap(address => [...images, ...newest].find(({ url }) => url === address) ?? []);
}

async function changePost(post: PendingMapPost): Promise<MapPost> {
  const { post_id = '', images, picturesBefore } = post;
  const pictures = images && picturesBefore ? await withNewestPictures(post_id, images, picturesBefore) : images;
  return (await mapApi.updateMapPost({ ...bodyOf(post), images: pictures })).post;
}

/** One attempt to send a post. It ends when the person stops or removes the post, and when a newer one begins. */
class MapPostRun {
  private readonly controllers = new Set<AbortController>();
  private readonly isSamePerson = latest();

  constructor(
    private readonly post: PendingMapPost,
    private readonly callbacks: MapPostCallbacks,
  ) {
    cancelUpload(post.id);
    reconnected.delete(post.id);
    getUploadControllers().set(post.id, this.controllers);
    getMapStore().createOrUpdatePendingMapPost(post);
  }

  private get isPending() {
    return this.isSamePerson() && !!getMapStore().getPendingMapPost(this.post.id);
  }

  private get isCurrent() {
    return this.isPending && getUploadControllers().get(this.post.id) === this.controllers;
  }

  /** A stopped attempt still saves what it has uploaded. */
  private get mayKeepUploads() {
    const newest = getUploadControllers().get(this.post.id);
    return this.isPending && (!newest || newest === this.controllers);
  }

  async start(): Promise<void> {
    const { id, images, content, privacy_settings, post_id } = this.post;
    if (!isNetworkConnected()) return this.fail();
    if (images?.length && !(await this.uploadImages([...images]))) {
      if (this.isCurrent) resendLater(brokenFailure('unanswered'), id);
      return this.fail();
    }
    if (!this.isCurrent) return;
    if (!images?.length && isEmpty(content) && isEmpty(privacy_settings) && isEmpty(post_id)) return this.succeed();
    if (!(await this.sendEarlierChange())) return this.fail();
    if (!this.isCurrent) return;

    const request = this.sendRequest();
    posting.set(id, request);
    await request;
  }

  /** Uploads the files one by one, and replaces each by the server's record. False if any failed. */
  private async uploadImages(images: UploadFile[]): Promise<boolean> {
    const { post } = this;
    let done = images.filter(({ url }) => !isLocalUrl(url)).length;
    let isComplete = true;
    UploadStatusStore.setUploadProgress(post.id, done);
    for (const [place, image] of images.entries()) {
      if (!isLocalUrl(image.url)) continue;
      if (!this.isCurrent) return false;
      const { latitude, longitude } = image as { latitude?: number; longitude?: number };
      const stop = new AbortController();
      this.controllers.add(stop);
      const stored = await FileStore.handleUploadFileChat(image, FileSource.MAP, stop, undefined, !!longitude);
      this.controllers.delete(stop);
      if (isEmpty(stored)) {
        isComplete = false;
        continue;
      }
      // The server's record may not say where the picture was taken, and the map shows it there.
      images[place] = { ...(longitude && { latitude, longitude }), ...stored };
      post.images = [...images];
      if (this.mayKeepUploads) getMapStore().createOrUpdatePendingMapPost({ id: post.id, images: post.images });
      done += 1;
      if (this.isCurrent) UploadStatusStore.setUploadProgress(post.id, done);
    }
    return isComplete;
  }

  /** Changes of one post reach the server in the order in which they were made. False if an earlier one hasn't. */
  private async sendEarlierChange(): Promise<boolean> {
    const { id, post_id } = this.post;
    if (!post_id) return true;
    const isOpen = (change?: PendingMapPost) => !!change && !change.refusal;
    const changes = Object.values(getMapStore().pendingMapPost).filter(
      change => change.post_id === post_id && isOpen(change),
    );
    const earlier = changes[changes.findIndex(change => change.id === id) - 1];
    if (!earlier) return true;
    await (underWay.get(earlier.id) ?? sendMapPost(earlier));
    return !isOpen(getMapStore().getPendingMapPost(earlier.id));
  }

  /** Never rejects. Resolves to the post, if the server has taken it. */
  private async sendRequest(): Promise<MapPost | undefined> {
    let post: MapPost | undefined;
    let failure: unknown;
    try {
      post = await (this.post.post_id ? changePost(this.post) : createPost(this.post, () => this.isPending));
    } catch (error) {
      failure = error;
    }
    posting.delete(this.post.id);
    // A post that was removed meanwhile is deleted by whoever removed it.
    if (!this.isPending) return post;
    if (post) {
      this.succeed(post);
      return post;
    }
    if (isRefusal(failure)) {
      const { code, message } = asFailure(failure);
      getMapStore().createOrUpdatePendingMapPost({ id: this.post.id, refusal: code });
      showError(message);
    }
    this.fail();
    resendLater(failure, this.post.id);
    this.callbacks.onFailure?.(asFailure(failure));
    return undefined;
  }

  /** The server has the post, so nothing that goes wrong here may mark it as failed. */
  private succeed(post?: MapPost): void {
    const { id } = this.post;
    try {
      this.callbacks.onSuccess?.(post);
    } catch (error) {
      console.error('CheckMap: a caller failed', error);
    }
    if (post) {
      notePostChange(post.id);
      // Its first comments must not replace a thread that has been read further.
      const { comments: _comments, ...stored } = post;
      getMapStore().createOrUpdatePostList([stored]);
      myEmitter.emit(EmitEventConstant.MAP_POST_CREATE_UPDATE, { post });
    }
    getMapStore().updatePendingMapPostState(id, MessageState.STATE_SENT);
    this.end();
  }

  /** The post stays in the store, to be sent again. */
  private fail(): void {
    const { id } = this.post;
    // Another attempt has taken over.
    if (!this.mayKeepUploads) return;
    getMapStore().updatePendingMapPostState(id, MessageState.STATE_FAILED);
    const stored = reconnected.has(id) ? getMapStore().getPendingMapPost(id) : undefined;
    this.end();
    if (stored) void sendMapPost(stored);
  }

  private end(): void {
    const { id } = this.post;
    if (getUploadControllers().get(id) === this.controllers) cancelUpload(id);
    UploadStatusStore.remove(id);
    reconnected.delete(id);
  }
}

/** The newest attempt of each post, until it has ended. */
const underWay = new Map<string, Promise<void>>();

/**
 * Uploads a post's files and posts it. Takes what the editor hands over, or a pending post to send again. The post stays
 * in the map store until the server has it. Never rejects.
 */
export async function sendMapPost(
  request: MapPostForm | PendingMapPost,
  callbacks: MapPostCallbacks = {},
): Promise<void> {
  const copy = cloneObject(request);
  const post =
    'id' in copy
      ? { ...copy, state: MessageState.STATE_SENDING, refusal: undefined }
      : CreateMapPostRequest.generateRequestExtension(copy);
  if (posting.has(post.id)) {
    // A request that is out can't be taken back, and a second one could make a second post.
    getMapStore().updatePendingMapPostState(post.id, MessageState.STATE_SENDING);
    await posting.get(post.id);
    return;
  }
  const run = new MapPostRun(post, callbacks).start();
  underWay.set(post.id, run);
  await run;
  if (underWay.get(post.id) === run) underWay.delete(post.id);
}

/** Sends a pending post after a reconnection. One that is being sent is left alone, and sent again if it then fails. */
export async function resumeMapPost(post: PendingMapPost): Promise<void> {
  const isBeingSent = post.state === MessageState.STATE_SENDING && underWay.has(post.id);
  if (isBeingSent || posting.has(post.id)) reconnected.add(post.id);
  else await sendMapPost(post);
}

/** Stops the upload. A request that is already out isn't stopped, and may still succeed. */
export function stopMapPost(id: string): void {
  getMapStore().updatePendingMapPostState(id, MessageState.STATE_FAILED);
  reconnected.delete(id);
  cancelUpload(id);
}

/** Drops a pending post. If the server has taken it meanwhile, it is deleted there, too. */
export function removePendingMapPost(id: string): void {
  const post = getMapStore().getPendingMapPost(id);
  cancelUpload(id);
  getMapStore().updatePendingMapPostState(id, MessageState.STATE_SENT);
  UploadStatusStore.remove(id);
  if (!post?.isUnsettled) return;

  let published: MapPost | undefined;
  void keepTrying(`removing a map post: ${id}`, async () => {
    published ??= (await posting.get(id)) ?? (await findCopy(post));
    if (published) await unlessGone(mapApi.deletePost({ post_id: published.id }));
  });
}
