/** The codes of the amenities that every business can choose from. */
export const BusinessUtilities = {
  CAR_PARK: 'car_park',
  PRIVATE_ROOM: 'private_room',
  FREE_U1M_CHILD: 'free_u1m_child',
  FREE_WATER: 'free_water',
  PET_AREA: 'pet_area',
  BABY_SIT: 'baby_sit',
  WC_MAN_WOMAN: 'wc_man_woman',
  BABY_GARDEN: 'children_garden',
  FREE_PICK_UP: 'free_pick_up',
} as const;
export type BusinessUtilities = (typeof BusinessUtilities)[keyof typeof BusinessUtilities];

/** What a list of amenities belongs to. */
export const BusinessUtilityType = { PROFILE: 'profile', PRODUCT: 'product' } as const;
export type BusinessUtilityType = (typeof BusinessUtilityType)[keyof typeof BusinessUtilityType];
