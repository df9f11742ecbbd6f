/** A face by the name under which it is registered. A weight beside it would make the phone thicken it once more. */
export const fontFace = (name: string, _weight: '400' | '500' | '700') => ({ fontFamily: name });
