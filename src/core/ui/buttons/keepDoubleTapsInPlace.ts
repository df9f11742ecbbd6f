/** Only a browser tells which clicks belong together. On a phone each touchable guards itself. */
export const keepDoubleTapsInPlace: () => (() => void) | undefined = () => undefined;
