/** When another app shares something, the system also reports the opening of an address that ends like this. */
export const isShareAddress = (address: string) => address.endsWith('://expo-sharing');

/**
 * Another app may name any address, also that of a file which only this app can read: the person would then send their
 * own database to somebody. So only what the other app itself provides is taken.
 */
export const isOthersFile = (address: string, ownApplication: string) => {
  // Plain letters only: the system undoes escapes before it looks for the provider.
  const [, provider] = /^content:\/\/(?:\d+@)?([\w.-]+)\//i.exec(address) ?? [];
  return !!provider && !provider.toLowerCase().startsWith(ownApplication.toLowerCase());
};
