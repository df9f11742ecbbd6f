/** For a touchable that is no button. The platform presses those by key as it does buttons. */
export const spaceKey: (press?: () => void) => object | undefined = () => undefined;
