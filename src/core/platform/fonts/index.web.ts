import type { LoadFonts } from './types';

/** A built page links the stylesheet itself (`scripts/arrangeScripts.ts`). In development it is added here. */
export const loadFonts: LoadFonts = async () => {
  if (document.getElementById('fonts')) return;
  const { fontSheet } = await import('./fontSheet');
  document.head.append(Object.assign(document.createElement('style'), { id: 'fonts', textContent: fontSheet }));
};
