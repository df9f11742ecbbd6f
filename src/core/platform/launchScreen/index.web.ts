import type { LaunchScreen } from './types';

const FADE = 250;

/** The splash image is in `public/index.html`, so it shows before the app has loaded. */
const picture = () => globalThis.document?.getElementById('launch');

export const launchScreen: LaunchScreen = {
  keep() {
    // Move it out of the root element, whose content the first render replaces.
    const shown = picture();
    if (shown) document.body.append(shown);
  },
  hide() {
    const shown = picture();
    if (!shown) return;
    shown.style.opacity = '0';
    setTimeout(() => shown.remove(), FADE);
  },
};
