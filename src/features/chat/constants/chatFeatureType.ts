/** What the panel beside the chat's text field can attach. */
export const ChatFeatureType = {
  CAMERA: 'CAMERA',
  STORAGE: 'STORAGE',
  FILE: 'FILE',
  MEDIA_PICKER: 'MEDIA_PICKER',
  CONTACT: 'CONTACT',
  LOCATION: 'LOCATION',
  BUSINESS_CARD: 'BUSINESS_CARD',
  ADDRESS: 'ADDRESS',
  BANK_ACCOUNT: 'BANK_ACCOUNT',
} as const;
export type ChatFeatureType = keyof typeof ChatFeatureType;
