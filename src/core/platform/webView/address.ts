/** Other schemes could give access to the app's or the device's data. */
export const isWebAddress = (address: string) => /^https?:\/\//i.test(address);
