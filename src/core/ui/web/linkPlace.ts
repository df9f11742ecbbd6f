import { isWebAddress } from '@/core/platform/webView/address';

function hostOf(address: string) {
  try {
    return new URL(address).host;
  } catch {
    return undefined;
  }
}

/**
 * Where an address leads that a page wants to open: it stays in the view, the system opens it, or it goes nowhere, since
 * it could reach into the app or the device. Links under `linkHost` open a place in the app, so they go through the
 * system, too.
 */
export function linkPlace(address: string, linkHost = ''): 'view' | 'system' | 'nowhere' {
  if (/^about:/i.test(address)) return 'view';
  if (/^(?:tel|mailto|sms):/i.test(address)) return 'system';
  if (!isWebAddress(address)) return 'nowhere';
  const ownHost = hostOf(linkHost.includes('://') ? linkHost : `https://${linkHost}`);
  return ownHost && hostOf(address) === ownHost ? 'system' : 'view';
}
