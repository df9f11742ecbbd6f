import i18n from '@/core/i18n/i18n';

/** What the photo picker is opened for. */
export const PhotoPickerType = {
  SEND_TO_ALBUM: 'SEND_TO_ALBUM',
  SEND_TO_MAP: 'SEND_TO_MAP',
  SEND_TO_MAP_FEED: 'SEND_TO_MAP_FEED',
  NORMAL: 'NORMAL',
} as const;
export type PhotoPickerType = keyof typeof PhotoPickerType;

const BUTTON_TEXTS = {
  SEND_TO_ALBUM: 'btn_photo_picker_send_now_album',
  SEND_TO_MAP: 'btn_map_image_create_send',
  SEND_TO_MAP_FEED: 'btn_map_image_create_send_to_feed',
  NORMAL: 'btn_photo_picker_select',
} as const;

export const getPhotoPickerButtonName = (type: PhotoPickerType = PhotoPickerType.NORMAL) => i18n.t(BUTTON_TEXTS[type]);

export const isForMap = (type?: PhotoPickerType) => !!type?.startsWith(PhotoPickerType.SEND_TO_MAP);

/** From this many files on, a chat gets an album instead of a message. */
export const ALBUM_THRESHOLD = 30;
