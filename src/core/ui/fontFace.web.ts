/**
 * The system font is the fallback while the face loads and for missing characters, and it needs the weight. The app's
 * faces are declared for all weights, so the weight doesn't affect them.
 */
export const fontFace = (name: string, weight: '400' | '500' | '700') => ({
  fontFamily: `${name}, system-ui, sans-serif`,
  fontWeight: weight,
});
