import { deepLinks } from '../deepLinks';
import type { Links } from './types';

const openInNewTab = (address: string) => {
  const tab = window.open(address, '_blank');
  // The opened page must not be able to navigate this one.
  if (tab) tab.opener = null;
  // A browser blocks a new tab long after the last press, as when the camera has taken its time to read a code.
  else location.assign(address);
  return true;
};

/** Without a path it is the app itself, which a second tab couldn't open while this one has it: it is loaded anew here. */
function openPage(address: string) {
  const { origin, pathname } = new URL(address);
  if (origin !== location.origin || pathname !== '/') return openInNewTab(address);
  location.assign(address);
  return true;
}

/** The page stays loaded. Browsers don't report whether an app handled the URL. */
const handToProgram = (address: string) => {
  window.location.assign(address);
  return true;
};

const openers: Record<string, (address: string) => boolean> = {
  'http:': openPage,
  'https:': openPage,
  'mailto:': handToProgram,
  'sms:': handToProgram,
  'tel:': handToProgram,
  'vemochat:': address => {
    deepLinks.open(address);
    return true;
  },
};

export const links: Links = {
  async open(address) {
    if (!globalThis.window || !URL.canParse(address)) return false;
    return openers[new URL(address).protocol]?.(address) ?? false;
  },
  reserve() {
    const tab = globalThis.window?.open('', '_blank');
    if (tab) tab.opener = null;
    return {
      async open(address) {
        if (!tab) return links.open(address);
        // A closed tab means that the person has changed their mind.
        if (!tab.closed) tab.location.replace(address);
        return true;
      },
      release: () => tab?.close(),
    };
  },
};
