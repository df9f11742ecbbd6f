/** The style for a registered font face. It sets no weight, which would make Android embolden the face again. */
export const fontFace = (name: string, _weight: '400' | '500' | '700') => ({ fontFamily: name });
