interface Member {
  profile?: { type?: string | null } | null;
  friend_ship?: { relationship?: string | null } | null;
}

/** How a group's member is related to the person: a `ProfileType`. The stored profile knows of the latest change. */
export const getMemberRelation = ({ profile, friend_ship }: Member) =>
  profile ? profile.type : friend_ship?.relationship;
