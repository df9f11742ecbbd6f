/** What a build makes of a picture file: a number on Android, a number or an address in a browser. */
declare module '*.png' {
  const source: number | string | { uri: string };
  export default source;
}
