/*
 * Shapes for the lists of people around a user, from friends and followers to suggestions and
 * people nearby, all built on one shared list of profiles.
 */
import { listOrNone, number, record, type Decoded } from '../shapes';
import { ProfileRecord } from './profiles';

/**
 * Shared by the answers below, so a change here affects every list of people in them.
 */
const people = listOrNone(ProfileRecord);

export const FriendListsAnswer = record({ friends: people, invitations: people, requests: people, blocks: people });
export type FriendListsAnswer = Decoded<typeof FriendListsAnswer>;

/**
 * The list is a required field but `total` is optional, so code that pages through followers must
 * manage without it.
 */
export const FollowersAnswer = record({ followers: people }, { total: number });
export type FollowersAnswer = Decoded<typeof FollowersAnswer>;

export const FolloweesAnswer = record({ followees: people }, { total: number });
export type FolloweesAnswer = Decoded<typeof FolloweesAnswer>;

/** How many people follow the person now. */
export const FollowAnswer = record({}, { total_follower: number });
export type FollowAnswer = Decoded<typeof FollowAnswer>;

/** `total` counts all suggestions, of which this is a page. */
export const FriendSuggestionsAnswer = record({ suggestions: people }, { total: number });
export type FriendSuggestionsAnswer = Decoded<typeof FriendSuggestionsAnswer>;

/** Nearest first. */
export const PeopleNearbyAnswer = record({ users: people });
export type PeopleNearbyAnswer = Decoded<typeof PeopleNearbyAnswer>;
