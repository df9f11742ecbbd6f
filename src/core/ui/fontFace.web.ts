/**
 * Until the face has arrived, and for characters that it lacks, the system's own stands in, which needs the weight. The
 * app's faces are declared for all weights, so they stay as they are.
 */
export const fontFace = (name: string, weight: '400' | '500' | '700') => ({
  fontFamily: `${name}, system-ui, sans-serif`,
  fontWeight: weight,
});
