import { listOrNone, record, type Decoded } from '../shapes';
import { ProfileRecord } from './profiles';

const people = listOrNone(ProfileRecord);

export const FriendListsAnswer = record({ friends: people, invitations: people, requests: people, blocks: people });
export type FriendListsAnswer = Decoded<typeof FriendListsAnswer>;

// --- Not read by the app yet: the local back-end uses these types ---

export interface FriendSuggestionsAnswer {
  total: number;
  suggestions: ProfileRecord[];
}

export interface FollowersAnswer {
  followers: ProfileRecord[];
  total: number;
}

export interface FolloweesAnswer {
  followees: ProfileRecord[];
  total: number;
}

export interface FollowAnswer {
  total_follower: number;
}

export interface PeopleNearbyAnswer {
  users: ProfileRecord[];
}
