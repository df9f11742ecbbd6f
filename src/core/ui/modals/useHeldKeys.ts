/** Blocks key presses on the screen below an overlay. Not needed on Android, where the overlay is enough. */
export const useHeldKeys: (isOn: boolean) => void = () => {};
