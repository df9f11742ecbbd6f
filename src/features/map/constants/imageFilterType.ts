/** Which photos the picker shows, by whether they carry a location. */
export const ImageFilterType = { ALL: 'ALL', LOCATION: 'LOCATION', NO_LOCATION: 'NO_LOCATION', NONE: 'NONE' } as const;
export type ImageFilterType = keyof typeof ImageFilterType;
