interface Around {
  latitude: number;
  longitude: number;
  /** These narrow the search to some people; absent, nobody is left out. */
  genders?: readonly number[];
  target_languages?: readonly string[];
  /** Dial codes of countries, without "+". */
  phone_codes?: readonly string[];
}

/** `distance` in kilometres. */
export interface PeopleNearbyRequest extends Around {
  distance?: number;
}

/** `radius` in kilometres. */
export interface CardsNearbyRequest extends Around {
  radius?: number;
}
