/** Only browsers report double clicks. On Android each touchable debounces its own presses. */
export const keepDoubleTapsInPlace: () => (() => void) | undefined = () => undefined;
