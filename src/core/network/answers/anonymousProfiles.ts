/** A name and a picture under which a person takes part in open chats. */
export interface AnonymousProfile {
  id: string;
  uid: string;
  name: string;
  avatar: string;
  /** True for the person's own, public profile. */
  is_default: boolean;
}

export interface AnonymousProfileListAnswer {
  profile_anonymous_list: AnonymousProfile[];
}

export interface AnonymousProfileAnswer {
  profile_anonymous: AnonymousProfile;
}
