/** What the browser build makes of a WebAssembly file: its address. */
declare module '*.wasm' {
  const address: string;
  export default address;
}
