/** For touchables whose role isn't "button". Android already activates them by key. */
export const spaceKey: (press?: () => void) => object | undefined = () => undefined;
