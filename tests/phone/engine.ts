import { types } from 'node:util';
import { constants, createContext, runInContext, type Context, type Script } from 'node:vm';

/** What V8 has, in this or a later Node, and Hermes doesn't. `tsconfig.json` tells the type check the same. */
const MISSING = [
  'console',
  'WebAssembly',
  'SharedArrayBuffer',
  'Atomics',
  'FinalizationRegistry',
  'Iterator',
  'Temporal',
  'Array.fromAsync',
  'Array.prototype.toSorted',
  'Map.groupBy',
  'Object.groupBy',
  'Promise.withResolvers',
];
const OF_INTL = ['Collator', 'DateTimeFormat', 'NumberFormat', 'getCanonicalLocales'];

const CUT_DOWN = `{
  ${MISSING.map(path => `delete globalThis.${path};`).join('\n')}
  for (const name of Object.getOwnPropertyNames(Intl)) if (!${JSON.stringify(OF_INTL)}.includes(name)) delete Intl[name];
  const iteratorHelpers = Object.getPrototypeOf(Object.getPrototypeOf([].values()));
  for (const name of Object.getOwnPropertyNames(iteratorHelpers)) delete iteratorHelpers[name];
  Error.stackTraceLimit = 50;
}`;

/** A bare JavaScript context with the built-ins of Hermes: nothing of Node or of a browser is in it. */
export class Engine {
  private readonly context: Context = createContext(constants.DONT_CONTEXTIFY);
  readonly global: typeof globalThis & Record<string, any> = this.evaluate('globalThis');

  constructor() {
    this.evaluate(CUT_DOWN);
    const adopt = this.adopt;
    Object.assign(this.global, {
      // Without `hasPromise`, React Native replaces Promise with a polyfill.
      HermesInternal: { hasPromise: () => true, getRuntimeProperties: () => adopt({}) },
      TextEncoder: class {
        encode = (text?: string) => adopt(new TextEncoder().encode(text));
      },
      atob,
      btoa,
    });
  }

  evaluate(code: string, filename = 'engine'): any {
    return runInContext(code, this.context, { filename });
  }

  run(script: Script) {
    script.runInContext(this.context, { displayErrors: false });
  }

  /**
   * Copies data that was made in Node into this engine. An array from Node would bring Node's built-ins along, and fail
   * `instanceof`. Functions, instances of classes and the engine's own values pass as they are.
   */
  readonly adopt = <T>(value: T): T => {
    if (!(value instanceof Object)) return value;
    const { global, adopt } = this;
    if (Array.isArray(value)) return global.Array.from(value, adopt) as T;
    if (value instanceof Uint8Array) return global.Uint8Array.from(value) as T;
    if (types.isNativeError(value)) return new global.Error(value.message) as T;
    if (Object.getPrototypeOf(value) !== Object.prototype) return value;
    return global.Object.fromEntries(Object.entries(value).map(([key, inner]) => [key, adopt(inner)])) as T;
  };
}
