import type { ProfileRecord } from './profiles';

export interface FriendListsAnswer {
  friends: ProfileRecord[];
  invitations: ProfileRecord[];
  requests: ProfileRecord[];
  blocks: ProfileRecord[];
}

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
