/** Other schemes could give access to the app's or the device's data. */
export const isWebAddress = (address: string) => /^https?:\/\//i.test(address);

function hostOf(address: string) {
  try {
    return new URL(address).host;
  } catch {
    return undefined;
  }
}

/** Build settings name a host with or without "https://". */
export function isOnHost(address: string, host: string) {
  const wanted = hostOf(host.includes('://') ? host : `https://${host}`);
  return !!wanted && hostOf(address) === wanted;
}
