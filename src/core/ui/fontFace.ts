/** The style for a registered font face. It needs no weight: each face is a family of its own. */
export const fontFace = (name: string, _weight: '400' | '500' | '700') => ({ fontFamily: name });
