/** While it is on, keys press nothing on the screen below. On a phone, covering the screen is enough. */
export const useHeldKeys: (isOn: boolean) => void = () => {};
