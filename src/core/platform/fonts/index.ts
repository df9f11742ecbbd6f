import type { LoadFonts } from './types';

/** Nothing to load: the `expo-font` plugin builds the faces into the app (`app.config.js`). */
export const loadFonts: LoadFonts = async () => {};
