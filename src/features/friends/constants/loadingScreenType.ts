/** What the person is waiting for. */
export const LoadingScreenType = { DEFAULT: 0, CONTACT: 1 } as const;
export type LoadingScreenType = (typeof LoadingScreenType)[keyof typeof LoadingScreenType];
