import { deepLinks } from '../deepLinks';
import type { Links } from './types';

const openInNewTab = (address: string) => {
  const tab = window.open(address, '_blank');
  // The other page must not steer this one.
  if (tab) tab.opener = null;
  return tab !== null;
};

/** Leaves the page where it is. Whether a program answers, a browser doesn't tell. */
const handToProgram = (address: string) => {
  window.location.assign(address);
  return true;
};

const openers: Record<string, (address: string) => boolean> = {
  'http:': openInNewTab,
  'https:': openInNewTab,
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
};
