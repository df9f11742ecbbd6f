/** What a build makes of a sound file: a number on Android, an address in a browser. */
declare module '*.wav' {
  const source: number | string | { uri: string };
  export default source;
}
