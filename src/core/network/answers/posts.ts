import {
  code,
  completed,
  flag,
  id,
  label,
  list,
  listOrNone,
  number,
  orElse,
  record,
  text,
  time,
  type Decoded,
} from '../shapes';
import { UploadedFile } from './files';
import { LinkPreview, withCreatorId } from './messages';
import { UserRecord } from './profiles';

// The protocol calls a group's post an "event". It has nothing to do with the planner's events.

export const CategoryRecord = record(
  { id },
  {
    group_id: code,
    title: label,
    icon_url: text,
    /** "GENERAL" marks one that can't be deleted. */
    type: code,
    created_at: time,
  },
);
export type CategoryRecord = Decoded<typeof CategoryRecord>;

export const CategoryListAnswer = record({ categories: listOrNone(CategoryRecord) });
export type CategoryListAnswer = Decoded<typeof CategoryListAnswer>;

const commentFields = {
  /** A mention is "@", the member's user id and a space. */
  content: record({}, { content: text }),
  /** Its `id` is the one that the author has in the group: a profile's, for an anonymous member. */
  creator: UserRecord,
  tag_user_ids: list(id),
  /** On a reply: the top-level comment above it. */
  quote_id: code,
  updated_at: time,
};

export const CommentRecord = record({ id }, { ...commentFields, replies: list(record({ id }, commentFields)) });
export type CommentRecord = Decoded<typeof CommentRecord>;

/** What posts and votes share. */
export const reactionFields = {
  is_liked: flag,
  like_count: number,
  likes: list(UserRecord),
  comment_count: number,
  /** The top-level comments, oldest first. */
  comments: list(CommentRecord),
};

export const ContentBlock = record({}, { content: text, image: UploadedFile, webContent: LinkPreview });
export type ContentBlock = Decoded<typeof ContentBlock>;

/** `content` is the plain text that chat previews show. The body is the post's `content_list`. */
export const PostContent = record(
  {},
  { content: text, images: list(UploadedFile), attachment_files: list(UploadedFile) },
);
export type PostContent = Decoded<typeof PostContent>;

export const PostRecord = completed(
  withCreatorId,
  record(
    { id },
    {
      ...reactionFields,
      group_id: code,
      creator_id: code,
      creator: UserRecord,
      title: label,
      category: record({}, { id, title: label, type: code }),
      category_id: code,
      content: PostContent,
      content_list: list(ContentBlock),
      is_pinned: flag,
      is_active: flag,
      number_index: number,
      total_views: number,
      /** "DELETED" once the post has been removed. */
      status: code,
      created_at: time,
      updated_at: time,
    },
  ),
);
export type PostRecord = Decoded<typeof PostRecord>;

/** An operation on a post may succeed with an empty answer. */
export const PostAnswer = orElse<PostRecord | undefined>(PostRecord, undefined);

export const PostListAnswer = record({ events: listOrNone(PostRecord) });
export type PostListAnswer = Decoded<typeof PostListAnswer>;
