/**
 * What the network needs of features. The core can't import them, so `src/app/start.ts` registers their functions here;
 * until then, nothing is done in their place.
 */
import { getLoginState, type LoginState } from '@/core/storage/signInKeys';

/** A pending album upload, message, post or planner item: only its feature looks into it. */
type Unsent = object;
type PlannerRequest = { attachment_files?: unknown; images?: unknown };

export interface FeatureWork {
  /** The auth slice's state: it knows guests, which storage alone doesn't. */
  getLoginState(): LoginState;

  /** Listen to what the server pushes. Called once for each life of the socket's handlers. */
  registerChatSocket(): void;
  registerFriendSocket(): void;

  /** Messages in the failed state, oldest first. */
  findFailedMessages(): Promise<(Unsent & { group_id: string })[]>;
  submitMessage(message: Unsent): Promise<unknown>;

  /** By group, then by album. */
  getUploadAlbums(): Record<string, Record<string, { allIds: string[]; byId: Record<string, Unsent> }>>;
  submitUploadAlbums(upload: Unsent): Promise<unknown>;

  /** Posts that have failed or are on their way, by id. */
  getMapStore(): { pendingMapPost: Record<string, Unsent> };
  /** Also gets a post that is on its way, and must not make a second of it. */
  sendMapPost(post: Unsent): Promise<unknown>;

  findAllTasksParentOfflineInDb(): Promise<(Unsent & { id: string })[]>;
  getRequestFromTaskModel(items: Unsent[]): PlannerRequest[];
  /** False when it failed. */
  requestCreateOrUpdateEvent(
    request: PlannerRequest,
    attachmentFiles: unknown,
    images: unknown,
    isUpdate: boolean,
    showsLoading: boolean,
  ): Promise<boolean>;
  /** The item's own row and its children's. */
  findAllTasksAndChildOfflineInDb(id: string): Promise<{ id?: string | null }[]>;
  deleteCalendarTasks(ids: string[]): Promise<boolean>;
}

const done = async () => {};

export const featureWork: FeatureWork = {
  getLoginState,
  registerChatSocket: () => {},
  registerFriendSocket: () => {},
  findFailedMessages: async () => [],
  submitMessage: done,
  getUploadAlbums: () => ({}),
  submitUploadAlbums: done,
  getMapStore: () => ({ pendingMapPost: {} }),
  sendMapPost: done,
  findAllTasksParentOfflineInDb: async () => [],
  getRequestFromTaskModel: () => [],
  requestCreateOrUpdateEvent: async () => false,
  findAllTasksAndChildOfflineInDb: async () => [],
  deleteCalendarTasks: async () => true,
};

export const registerFeatureWork = (work: Partial<FeatureWork>) => void Object.assign(featureWork, work);
