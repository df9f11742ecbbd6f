/** Until the face has arrived, and for characters that it lacks, the system's own face stands in. */
export const fontFamily = (name: string) => `${name}, system-ui, sans-serif`;
