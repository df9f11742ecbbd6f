/** Any other kind of address could reach into the app or the device. */
export const isWebAddress = (address: string) => /^https?:\/\//i.test(address);
