/** An incoming share is also reported as a deep link with this ending. */
export const isShareAddress = (address: string) => address.endsWith('://expo-sharing');

/**
 * Accepts only content URIs of other apps' providers. A malicious app could otherwise pass the URI of one of our
 * private files and trick the user into sending their own database.
 */
export const isOthersFile = (address: string, ownApplication: string) => {
  // No escapes are allowed in the provider name, because the system decodes them before the lookup.
  const [, provider] = /^content:\/\/(?:\d+@)?([\w.-]+)\//i.exec(address) ?? [];
  return !!provider && !provider.toLowerCase().startsWith(ownApplication.toLowerCase());
};
