import type { Announcer } from './types';

/** Then a screen reader has heard of the text, and shouldn't find it again at the end of the page. */
const HEARD_AFTER = 1000;

/** Screen readers only follow a region that was there before its text. */
function addRegion() {
  const region = document.createElement('div');
  region.ariaLive = 'polite';
  region.style.cssText = 'position:fixed;width:1px;height:1px;overflow:hidden;clip-path:inset(50%)';
  document.body.append(region);
  return region;
}

const region = globalThis.document && addRegion();

export const announcer: Announcer = {
  say(text) {
    const line = document.createElement('p');
    line.textContent = text;
    region.append(line);
    setTimeout(() => line.remove(), HEARD_AFTER);
  },
};
