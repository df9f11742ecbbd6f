import { isOnHost, isWebAddress } from '@/core/platform/webView/address';

/**
 * Where to open a URL that a page navigates to: in the view, in the system, or nowhere (other schemes could access the
 * app or the device). Links on `linkHost` are deep links, so they go through the system too.
 */
export function linkPlace(address: string, linkHost = ''): 'view' | 'system' | 'nowhere' {
  if (/^about:/i.test(address)) return 'view';
  if (/^(?:tel|mailto|sms):/i.test(address)) return 'system';
  if (!isWebAddress(address)) return 'nowhere';
  return isOnHost(address, linkHost) ? 'system' : 'view';
}
