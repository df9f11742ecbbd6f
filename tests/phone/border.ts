/** The border between the app's JavaScript and Android. Only what a fake spells out gets an answer. */
import { types } from 'node:util';
import type { AppProcess } from './appProcess';
import { EventEmitter, NativeModule, SharedObject } from './expoClasses';
import type { ViewFake } from './views';

/** By name. `null` says that a real build lacks the module too, and `{}` that it is loaded but never called. */
type Modules = Record<string, object | null>;

/** What one fake puts at the border. */
export interface NativeParts {
  /** Modules that `TurboModuleRegistry` finds. */
  turbo?: Modules;
  /** Modules that `requireNativeModule` finds. */
  expo?: Modules;
  /** Native views, by the name under which React creates them. */
  views?: Record<string, ViewFake>;
  /** What native code puts on the global object. */
  globals?: Record<string, unknown>;
}

/** Called anew at each start of the app. What must outlast a restart belongs in `app.android`. */
export type Fake = (app: AppProcess) => NativeParts;

/** For calls whose effect no test can see. Naming them is what allows them. */
export const ignored = (...names: string[]) => Object.fromEntries(names.map(name => [name, () => {}]));

/** React Native reads a module's constants in both ways. */
export const constants = (values: object) => ({ ...values, getConstants: () => values });

/** Names that JavaScript, React and Metro look for on any object. */
const PROBE = /^(then|toJSON|\$\$typeof|__\w+)$/;

const isClass = (value: Function) => /^class\b/.test(Function.prototype.toString.call(value));

/** Makes a fake's function return, reject and throw with values of the app's engine. */
function crossing(app: AppProcess, method: Function) {
  return function (this: unknown, ...args: unknown[]) {
    try {
      const result: unknown = method.apply(this, args);
      return types.isPromise(result) ? app.deliver(result) : app.engine.adopt(result);
    } catch (error) {
      throw app.engine.adopt(error);
    }
  };
}

function expose(app: AppProcess, value: unknown) {
  if (typeof value !== 'function') return app.engine.adopt(value);
  if (!isClass(value)) return crossing(app, value);
  for (const [name, { value: method, get }] of Object.entries(Object.getOwnPropertyDescriptors(value.prototype))) {
    if (name === 'constructor') continue;
    Object.defineProperty(value.prototype, name, get ? { get: crossing(app, get) } : { value: crossing(app, method) });
  }
  return value;
}

/**
 * A native object with these members. Libraries copy and test members that they never call, so reading any other gives
 * a function; calling that is a fault, whether or not the app catches what it throws.
 */
export function nativeObject(app: AppProcess, name: string, members: object, base: object = {}): object {
  for (const [key, value] of Object.entries(members)) Reflect.set(base, key, expose(app, value));
  return new Proxy(base, {
    get(target, key) {
      if (key in target || typeof key === 'symbol' || PROBE.test(key)) return Reflect.get(target, key);
      return function unfaked() {
        app.faults.add(`Native call without a fake: ${name}.${key}`);
        throw new app.engine.global.Error(`${name}.${key} has no fake`);
      };
    },
  });
}

function registry(app: AppProcess, modules: Modules, newBase: (name: string) => object) {
  const made = Object.entries(modules).map(([name, members]) => [
    name,
    members && nativeObject(app, name, members, newBase(name)),
  ]);
  return new Proxy(Object.fromEntries(made), {
    get(target, name) {
      const isUnknown = typeof name === 'string' && !(name in target) && !PROBE.test(name);
      if (isUnknown) app.faults.add(`Native module without a fake: ${name}`);
      return target[name] ?? undefined;
    },
  });
}

/** Puts the fakes' modules and globals where React Native and Expo look for the real ones. */
export function installBorder(app: AppProcess, parts: NativeParts[]) {
  const all = (kind: keyof NativeParts) => Object.assign({}, ...parts.map(part => part[kind]));
  const views: Record<string, ViewFake> = all('views');

  const expoModules: Modules = all('expo');
  // Expo looks among React Native's modules for one that it lacks.
  const lacking = Object.fromEntries(Object.entries(expoModules).filter(([, members]) => !members));

  Object.assign(app.engine.global, all('globals'), {
    nativeModuleProxy: registry(app, { ...lacking, ...all('turbo') }, () => ({})),
    __nativeComponentRegistry__hasComponent: (name: string) => name in views,
    expo: {
      EventEmitter,
      NativeModule,
      SharedObject,
      SharedRef: SharedObject,
      uuidv4: () => crypto.randomUUID(),
      modules: registry(app, expoModules, name => new NativeModule(name)),
      getViewConfig: (module: string) => ({
        validAttributes: Object.fromEntries(
          (views[`ViewManagerAdapter_${module}`]?.props ?? []).map(prop => [prop, true]),
        ),
        directEventTypes: {},
      }),
    },
  });
  return views;
}
