import type { UserAddress } from '@/core/network/answers/addresses';
import type { UploadedFile } from '@/core/network/answers/files';
import type { LinkPreview, MessageContent } from '@/core/network/answers/messages';
import type { ImageSource } from '@/core/network/upload/vocabulary';
import { getDate, getNow, type DateInput } from '@/core/utils/dates';
import { uuid } from '@/core/utils/identity';
import { removeKey } from '@/core/utils/objects';
import { MessageState, MessageType } from '../constants/messageTypes';

/** A file as pickers give it. */
export interface PickedFile {
  id?: string | number | null;
  uri?: string | null;
  /** A cropped copy, which is sent in place of the original. */
  cropUri?: string | null;
  name?: string | null;
  type?: string | null;
  size?: number | null;
  width?: number | null;
  height?: number | null;
  ratio?: number | null;
  /** Seconds. */
  duration?: number | null;
  location?: { latitude?: number | null; longitude?: number | null } | null;
  imageSource?: ImageSource;
  useSmallThumb?: boolean;
}

/** Width divided by height; 1 if unknown. */
function ratioOf({ width, height, ratio }: PickedFile) {
  return width && height ? width / height : ratio || 1;
}

export const FileDataModel = {
  NAME: 'FileDataModel',

  /** A picked file as a message carries it. Until it is uploaded, its address is a local one. */
  generateFileDataFromSelectedFile: (file: PickedFile) => ({
    id: file.id || uuid(),
    url: file.cropUri || file.uri,
    localPath: file.uri,
    size: file.size,
    ratio: ratioOf(file),
    duration: file.duration || 0,
    createdAt: getNow(),
    origin_name: file.name,
    search_text: file.name,
    file_type: file.type,
    latitude: file.location?.latitude,
    longitude: file.location?.longitude,
    imageSource: file.imageSource,
    useSmallThumb: file.useSmallThumb,
  }),
} as const;

export type FileData = ReturnType<typeof FileDataModel.generateFileDataFromSelectedFile>;
type KeptFile = Partial<UploadedFile> | FileData;
type Files = readonly PickedFile[] | null;

/** A message that the server hasn't numbered yet. `id` is the id of its temporary row. */
export interface OutgoingMessage {
  id: string;
  group_id: string;
  creator_id: string | undefined;
  type: string;
  created_at: Date;
  delivered_at: Date;
  state: string;
  schedule_at?: Date;
  mentions?: string[];
  content?: Omit<MessageContent, 'files' | 'webContent'> & {
    files?: KeptFile[];
    webContent?: Partial<LinkPreview> | null;
  };
}

function generateBaseMessage(
  groupId: string,
  creatorId: string | undefined,
  type: string,
  scheduleAt?: DateInput,
): OutgoingMessage {
  const now = getNow();
  return {
    id: uuid(),
    group_id: groupId,
    creator_id: creatorId,
    type,
    created_at: now,
    delivered_at: now,
    state: MessageState.STATE_SENDING,
    ...(scheduleAt ? { schedule_at: getDate(scheduleAt) } : {}),
  };
}

/** The picked files, or the already uploaded `kept` ones if none is picked. */
function fileRecords(picked: Files[], kept: readonly KeptFile[]): KeptFile[] {
  const files = picked.flatMap(list => list ?? []).map(FileDataModel.generateFileDataFromSelectedFile);
  return files.length > 0 ? files : [...kept];
}

const withData =
  (type: string) =>
  (groupId: string, creatorId: string | undefined, data: unknown): OutgoingMessage => ({
    ...generateBaseMessage(groupId, creatorId, type),
    content: { data },
  });

/** Builds outgoing messages, with one function for each type. */
export const MessageModel = {
  generateBaseMessage,

  generateTextMessage: (
    groupId: string,
    creatorId: string | undefined,
    text: string,
    webContent?: Partial<LinkPreview> | null,
    mentions?: string[],
    scheduleAt?: DateInput,
    quoteId?: number | string,
  ): OutgoingMessage => ({
    ...generateBaseMessage(groupId, creatorId, MessageType.TEXT, scheduleAt),
    content: { message: text.trim(), webContent, quoteId },
    mentions,
  }),

  /** A note in a memo folder. */
  generateExtendMessage: (
    title: string | undefined,
    groupId: string,
    creatorId: string | undefined,
    text?: string | null,
    webContent?: Partial<LinkPreview> | null,
    files?: Files,
    medias?: Files,
    keptFiles: readonly KeptFile[] = [],
  ): OutgoingMessage => ({
    ...generateBaseMessage(groupId, creatorId, MessageType.EXTEND_MESSAGE),
    content: { message: text?.trim(), webContent, files: fileRecords([files ?? [], medias ?? []], keptFiles), title },
  }),

  /** Somebody from the phone book, or a friend. */
  generateContactMessage: (
    groupId: string,
    creatorId: string | undefined,
    contact: unknown,
    type: string,
  ): OutgoingMessage => ({ ...generateBaseMessage(groupId, creatorId, type), content: { contact } }),

  generateLocationMessage: (
    groupId: string,
    creatorId: string | undefined,
    location: unknown,
    type: string = MessageType.LOCATION_MESSAGE,
  ): OutgoingMessage => ({ ...generateBaseMessage(groupId, creatorId, type), content: { location } }),

  generateBusinessCardMessage: withData(MessageType.BUSINESS_CARD),

  /** Everybody in the chat can read it, so the code of the building's door stays out. */
  generateAddressMessage(groupId: string, creatorId: string | undefined, data: unknown): OutgoingMessage {
    const address = data as Partial<UserAddress>;
    const note = removeKey({ ...address.note }, ['passCode', 'needPassCode']);
    return withData(MessageType.ADDRESS)(groupId, creatorId, { ...address, note });
  },

  generateBankAccountMessage: withData(MessageType.BANK_ACCOUNT),

  generateFileMessage: (
    groupId: string,
    creatorId: string | undefined,
    files: Files,
    isDocument: boolean,
    scheduleAt?: DateInput,
    keptFiles: readonly KeptFile[] = [],
    quoteId?: number | string,
  ): OutgoingMessage => ({
    ...generateBaseMessage(groupId, creatorId, isDocument ? MessageType.DOCUMENT : MessageType.MEDIA, scheduleAt),
    content: { files: fileRecords([files], keptFiles), quoteId },
  }),

  generateAlbumMessage: (
    groupId: string,
    creatorId: string | undefined,
    album: object,
    scheduleAt?: DateInput,
  ): OutgoingMessage => ({
    ...generateBaseMessage(groupId, creatorId, MessageType.ALBUM, scheduleAt),
    content: { data: { ...album } },
  }),
} as const;
