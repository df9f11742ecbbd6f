import type { MapPost } from '@/core/network/answers/map';
import { DEFAULT_ALL_ID } from '@/core/utils/globalVariable';
import { convertFileModelToFileSelected, getDif } from '@/core/utils/objects';
import { ALL_AUDIENCES, MapPostPrivacyType } from '@/features/map/constants/audiences';
import type { MapPostForm } from '@/features/map/data/sendMapPost';
import { getMapPostAllFilterIgnoreMine } from '@/features/map/functions/audiences';
import type { FileList } from '@/features/media/functions/selectedFile';
import type { StickerData } from './stickerChoice';

/** The audiences as the sheet shows them, where "all" has an id of its own. */
export const AUDIENCE_CHOICES: readonly number[] = getMapPostAllFilterIgnoreMine().map(kind =>
  kind === MapPostPrivacyType.ALL ? DEFAULT_ALL_ID : kind,
);

export interface PostDraft {
  /** Absent until something was chosen, so that a new form doesn't complain at once. */
  imagesSelected?: FileList;
  content: string;
  /** Entries of `AUDIENCE_CHOICES`. */
  privacy_settings: readonly number[];
  enable_type_tag?: boolean;
}

type EditedPost = Pick<MapPost, 'id' | 'files' | 'content' | 'privacy_settings' | 'enable_type_tag'>;

export function draftOf(post: EditedPost | undefined, files?: FileList): PostDraft {
  if (!post) return { imagesSelected: files, content: '', privacy_settings: AUDIENCE_CHOICES };
  const audience = post.privacy_settings ?? [MapPostPrivacyType.ALL];
  const isForAll = audience.includes(MapPostPrivacyType.ALL);
  return {
    imagesSelected: convertFileModelToFileSelected(
      (post.files ?? []).flatMap(file => file.file_data ?? []),
    ) as FileList,
    content: post.content ?? '',
    privacy_settings: isForAll ? AUDIENCE_CHOICES : audience.filter(kind => kind !== MapPostPrivacyType.MINE),
    enable_type_tag: post.enable_type_tag ?? undefined,
  };
}

export const isForEverybody = ({ privacy_settings }: Pick<PostDraft, 'privacy_settings'>) =>
  privacy_settings.length === 0 || privacy_settings.length === AUDIENCE_CHOICES.length;

/** The writer always sees the post. */
export const getAudience = (draft: Pick<PostDraft, 'privacy_settings'>): number[] =>
  isForEverybody(draft) ? [...ALL_AUDIENCES] : [...draft.privacy_settings, MapPostPrivacyType.MINE];

export const newPostRequest = (draft: PostDraft, tag?: StickerData, business_id?: string): MapPostForm => ({
  ...draft,
  privacy_settings: getAudience(draft),
  ...(business_id && { business_id }),
  ...tag,
});

const changesOf = (before: PostDraft, after: PostDraft) => getDif(before, after) as Partial<PostDraft> | undefined;

/** Only what has changed; nothing if all is as it was. */
export function changeRequest(
  before: PostDraft,
  after: PostDraft,
  post_id: string,
  tag?: StickerData,
  business_id?: string,
): MapPostForm | undefined {
  const changes = changesOf(before, after);
  if (!changes && !tag) return undefined;
  const { privacy_settings, ...others } = changes ?? {};
  return {
    ...others,
    ...(others.imagesSelected && { picturesBefore: before.imagesSelected?.map(({ uri }) => uri) }),
    post_id,
    ...(privacy_settings && { privacy_settings: getAudience(after) }),
    ...(business_id && { business_id }),
    ...tag,
  };
}

const sameChoice = (a: readonly number[], b: readonly number[]) =>
  a.length === b.length && a.every(kind => b.includes(kind));

/** What leaving the form would lose. */
export function unsavedInput(before: PostDraft, after: PostDraft, isNew: boolean): Partial<PostDraft> | undefined {
  if (!isNew) return changesOf(before, after);
  const { imagesSelected, content, privacy_settings } = after;
  const isUntouched = !imagesSelected?.length && !content && sameChoice(privacy_settings, AUDIENCE_CHOICES);
  return isUntouched ? undefined : after;
}
