/** What can be done with a group's album or with one photo of it. */
export const AlbumAction = { SHARE: 'SHARE', DOWNLOAD: 'DOWNLOAD', DELETE: 'DELETE', EDIT: 'EDIT' } as const;
export type AlbumAction = keyof typeof AlbumAction;
