/** The kind of a file record, as the server names it. */
export const FileType = { FILE: 'file', PHOTO: 'photo', VIDEO: 'video' } as const;
export type FileType = (typeof FileType)[keyof typeof FileType];
