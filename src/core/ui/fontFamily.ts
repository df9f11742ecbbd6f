/** The name under which a face is registered. */
export const fontFamily = (name: string) => name;
