/** Where an upload comes from; sent as its number. An enum, because the numbers are mapped back to names. */
export enum FileSource {
  DEFAULT = 0,
  URL = 1,
  CHAT = 2,
  TIMELINE = 3,
  FORM = 4,
  ADVERTISE = 5,
  ALBUM = 6,
  MAP = 7,
}

/** Where a picked picture comes from. */
export const ImageSource = { CAMERA: 'CAMERA', GALLERY: 'GALLERY' } as const;
export type ImageSource = (typeof ImageSource)[keyof typeof ImageSource];

export const FileStatus = { LOADING: 'LOADING', SUCCESS: 'SUCCESS', FAILED: 'FAILED' } as const;
export type FileStatus = (typeof FileStatus)[keyof typeof FileStatus];

type Text = string | null;

/** A picked file, or one that is already on the server. */
export interface UploadFile {
  /** The server's; a file that is still on the device has none. */
  id?: string | number | null;
  /** A cropped copy, uploaded instead of the original. */
  cropUri?: Text;
  uri?: Text;
  url?: Text;
  name?: Text;
  origin_name?: Text;
  /** MIME type. */
  type?: Text;
  file_type?: Text;
  size?: number | null;
  imageSource?: ImageSource;
  useSmallThumb?: boolean;
}

export const localAddress = ({ cropUri, uri, url }: UploadFile) => cropUri || uri || url || '';
