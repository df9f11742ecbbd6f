import i18n from '@/core/i18n/i18n';
import type { LinkPreview } from '@/core/network/answers/messages';
import type { PostRecord } from '@/core/network/answers/posts';
import type { UploadFile } from '@/core/network/upload/vocabulary';
import type { EventModel } from '@/core/storage/tables/posts';
import { yupRequired } from '@/core/utils/formRules';
import { asList } from './postDisplay';

export const MAX_ATTACHMENTS = 5;
const MAX_SHARED_PICTURES = 10;

/** A picked picture or video, or the record of a stored one, as it came from the server. */
export type BlockPicture = UploadFile & { ratio?: number | null; width?: number | null; height?: number | null };

export interface DraftBlock {
  content: string;
  /** Only the first is used. */
  images: BlockPicture[];
  webContent?: Partial<LinkPreview>;
}

/** The editor's values. */
export interface PostDraft {
  id: string;
  group_id?: string;
  title: string;
  category_id: string;
  is_pinned: boolean;
  content_list: DraftBlock[];
  /** Pictures of a shared message. They follow the blocks. */
  images: BlockPicture[];
  attachment_files: UploadFile[];
}

/** What a message brings along when it is turned into a post. */
export interface SharedContent {
  content?: string | null;
  imageFiles?: readonly UploadFile[] | null;
  files?: readonly UploadFile[] | null;
}

/** Tells one start from another; an empty one is "". Whenever another app shares a file, it gets a new address here. */
export const startOf = ({ content, imageFiles, files }: SharedContent) =>
  [content, ...[...(imageFiles ?? []), ...(files ?? [])].map(({ name, url }) => name || url)]
    .filter(Boolean)
    .join('\n');

const emptyBlock = (): DraftBlock => ({ content: '', images: [] });
const isEmptyBlock = ({ content, images }: DraftBlock) => !content.trim() && images.length === 0;

export const newDraft = (groupId: string | undefined, { content, imageFiles, files }: SharedContent): PostDraft => ({
  id: '',
  group_id: groupId,
  title: '',
  category_id: '',
  is_pinned: false,
  content_list: [{ content: content ?? '', images: [] }],
  images: (imageFiles ?? []).slice(0, MAX_SHARED_PICTURES),
  attachment_files: [...(files ?? [])],
});

export const EMPTY_DRAFT = newDraft(undefined, {});

export const draftOf = (post: EventModel | PostRecord): PostDraft => ({
  id: post.id,
  title: post.title ?? '',
  category_id: post.category?.id ?? '',
  is_pinned: post.is_pinned ?? false,
  content_list: [
    ...asList(post.content_list).map(({ content, image }) => ({
      content: content ?? '',
      images: image ? [image] : [],
    })),
    emptyBlock(),
  ],
  images: post.content?.images ?? [],
  attachment_files: post.content?.attachment_files ?? [],
});

export const postRules = {
  title: yupRequired('msg_create_announcement_title'),
  category_id: (id: string) => id !== '' || i18n.t('error_post_category_select_category'),
  content_list: ([first]: DraftBlock[]) =>
    (!!first && !isEmptyBlock(first)) || i18n.t('error_create_announcement_content'),
};

/** The next picture goes into the last block, so that one must not have a picture yet. */
const withFieldAtEnd = (blocks: DraftBlock[]) =>
  blocks.at(-1)?.images.length === 0 ? blocks : [...blocks, emptyBlock()];

/** A picture closes the last block, and a new one starts below it. */
export function addPicture(blocks: readonly DraftBlock[], images: readonly BlockPicture[]): DraftBlock[] {
  const last = blocks.at(-1);
  if (!last || images.length === 0) return [...blocks];
  return withFieldAtEnd([...blocks.slice(0, -1), { ...last, images: [...images] }]);
}

/** A block without text goes with its picture, and so does an empty block after that position. */
export function removePicture(blocks: readonly DraftBlock[], position: number): DraftBlock[] {
  const left = blocks.flatMap((block, i) => {
    if (i !== position) return [block];
    return block.content ? [{ ...block, images: [] }] : [];
  });
  return withFieldAtEnd(left.filter((block, i) => i !== position + 1 || !isEmptyBlock(block)));
}

/** The editor adds an empty block at the end for every edit and every picture. */
export const withoutEmptyEnd = (blocks: readonly DraftBlock[]) =>
  blocks.slice(0, blocks.findLastIndex(block => !isEmptyBlock(block)) + 1);

interface WrittenPost {
  title?: string | null;
  content_list?: readonly { content?: string | null; image?: unknown }[] | null;
  images?: readonly unknown[] | null;
  attachment_files?: readonly unknown[] | null;
}

/** What a post is recognised by when the server lists it. A server may trim its texts and drop empty blocks. */
export const outlineOf = ({ title, content_list, images, attachment_files }: WrittenPost) =>
  JSON.stringify([
    title?.trim(),
    (content_list ?? []).flatMap(({ content, image }) => [content?.trim(), !!image]).filter(Boolean),
    [images, attachment_files].map(files => files?.length ?? 0),
  ]);

/** Keeps the first document of each name. Those of a shared message are kept even if they exceed the limit. */
export function addDocuments<File extends UploadFile>(attached: readonly File[], picked: readonly File[]): File[] {
  if (picked.length === 0) return [...attached];
  const all = [...attached, ...picked];
  const names = all.map(file => file.name || file.origin_name);
  return all.filter((_, i) => names.indexOf(names[i]) === i).slice(0, MAX_ATTACHMENTS);
}
