/** The requests of a group's posts, their comments and categories, and its votes. */
import type { UploadedFile } from '../answers/files';
import type { LinkPreview } from '../answers/messages';
import type { PollSettings } from '../answers/votes';
import type { UploadFile } from '../upload/vocabulary';

export interface PostRequest {
  /** Empty for a new post. */
  id?: string;
  group_id?: string;
  title: string;
  category_id: string;
  is_pinned: boolean;
  content_list: { content: string; image?: UploadedFile | null; webContent?: Partial<LinkPreview> }[];
  images: UploadFile[];
  attachment_files: UploadFile[];
}

/** `content` is the post's present text. */
export interface PinPostRequest {
  id: string;
  content?: string | null;
  is_pinned: boolean;
}

export interface CreateCommentRequest {
  /** The post or the vote. */
  id: string;
  content: { content: string };
  tag_user_ids: string[];
  /** The top-level comment under which a reply goes. */
  quote_id?: string;
  /** The comment that is answered. */
  comment_reply_id?: string;
}

export interface CommentKey {
  id: string;
  event_id: string;
}

export type UpdateCommentRequest = CommentKey & Pick<CreateCommentRequest, 'content' | 'tag_user_ids'>;

export interface CategoryFields {
  title: string;
  icon_url?: string | null;
}

export interface OptionRequest {
  id?: string;
  text: string;
  image?: UploadFile | null;
  has_voted?: boolean | null;
}

export interface PollRequest {
  id?: string;
  title: string;
  type?: string | null;
  options: OptionRequest[];
  settings?: PollSettings | null;
}

export interface CreateVoteRequest {
  group_id: string;
  close_time: string;
  is_pinned: boolean;
  polls: PollRequest[];
}

export type UpdateVoteRequest = { event_id: string } & Partial<CreateVoteRequest>;

export interface PollSelection {
  poll_id: string;
  option_ids: string[];
}

export interface VotingRequest {
  event_id: string;
  polls: readonly PollSelection[];
}

export interface AddOptionRequest {
  event_id: string;
  poll_id: string;
  type?: string | null;
  options: OptionRequest[];
}
