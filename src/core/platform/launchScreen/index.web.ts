import type { LaunchScreen } from './types';

const FADE = 250;

/** The page brings the picture itself (`public/index.html`): it is there before the app has loaded. */
const picture = () => globalThis.document?.getElementById('launch');

export const launchScreen: LaunchScreen = {
  keep() {
    // Where it stands, the app's first drawing takes its place.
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
