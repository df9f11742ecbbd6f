/**
 * Worklets and Reanimated. As on a phone, worklets run in a second engine that has only their own text and copies of
 * what they use, so one that calls an ordinary function fails here too.
 */
import { ignored, nativeObject, type Fake } from '../border';
import { Engine } from '../engine';

const FRAME = 32;

/** Makes a serialized value anew in one of the two engines. */
type Unpack = (into: Engine) => any;

export const worklets: Fake = app => {
  const js = app.engine;
  const ui = new Engine();
  const serialized = new WeakMap<object, Unpack>();
  const compiled = new Map<Engine, Map<number, Function>>([js, ui].map(engine => [engine, new Map()]));

  const unpack = (value: any, into: Engine) => (serialized.has(value) ? serialized.get(value)!(into) : value);

  function pack(how: Unpack) {
    const handle = Object.assign(Object.create(null), { __serializableRef: true });
    serialized.set(handle, how);
    return handle;
  }

  /** For a value that the UI engine keeps, with whatever is changed in it there. */
  function once(make: Unpack): Unpack {
    let made: { value: unknown } | undefined;
    return into => (made ??= { value: make(into) }).value;
  }

  const unpackAll = (values: unknown[], into: Engine) => into.global.Array.from(values, value => unpack(value, into));
  const unpackFields = (fields: object, into: Engine): any =>
    into.global.Object.fromEntries(Object.entries(fields).map(([key, value]) => [key, unpack(value, into)]));

  const packPlain = (value?: unknown) => pack(() => value);

  function packObject(fields: object, isKept = false) {
    const onUi = once(into => unpackFields(fields, into));
    return pack(into => (isKept && into === ui ? onUi(into) : unpackFields(fields, into)));
  }

  const packWorklet = (fields: object) =>
    pack(into => {
      const worklet = unpackFields(fields, into);
      const cache = compiled.get(into)!;
      const code = cache.get(worklet.__workletHash) ?? into.evaluate(`(${worklet.__initData.code}\n)`, 'worklet');
      cache.set(worklet.__workletHash, code);
      return (worklet._recur = code.bind(worklet));
    });

  function packFunction(remote: Function) {
    const refuse = () => {
      throw new ui.global.Error(`A worklet called "${remote.name}", which is no worklet, on the UI thread`);
    };
    const handle = pack(into => (into === js ? remote : Object.assign(refuse, { __remoteFunction: handle })));
    return handle;
  }

  function createShareable(_runtime: number, initial: unknown, _isSync: boolean, decorate: unknown) {
    const onUi = once(() => {
      const host = { isHost: true, __shareableRef: true, value: unpack(initial, ui) };
      return unpack(decorate, ui)?.(host) ?? host;
    });
    const handle = pack(into => (into === js ? handle : onUi(into)));
    return handle;
  }

  const runOnUi = (worklet: unknown) => unpack(unpack(worklet, ui)(), js);
  const scheduleOnUi = (worklet: unknown) => void app.later(() => runOnUi(worklet));
  const scheduleOnJs = (callback: unknown, args: unknown) =>
    void app.later(() => unpack(callback, js)(...(unpack(args, js) ?? [])));
  const readSynchronizable = ({ held }: { held: unknown }) => unpack(held, js);

  const serializers = {
    createSerializable: (value: unknown) =>
      typeof value === 'object' && value && !ArrayBuffer.isView(value) ? packObject(value) : packPlain(value),
    createSerializableString: packPlain,
    createSerializableNumber: packPlain,
    createSerializableBoolean: packPlain,
    createSerializableUndefined: () => packPlain(),
    createSerializableNull: () => packPlain(null),
    createSerializableHostObject: packPlain,
    createSerializableSynchronizable: packPlain,
    createSerializableObject: packObject,
    createSerializableTurboModuleLike: (fields: object) => packObject(fields),
    createSerializableArray: (values: unknown[]) => pack(into => unpackAll(values, into)),
    createSerializableSet: (values: unknown[]) => pack(into => new into.global.Set(unpackAll(values, into))),
    createSerializableMap: (keys: unknown[], values: unknown[]) =>
      pack(into => new into.global.Map(keys.map((key, i) => [unpack(key, into), unpack(values[i], into)]))),
    createSerializableInitializer: ({ __init }: { __init: unknown }) => pack(once(into => unpack(__init, into)())),
    createSerializableFunction: packFunction,
    createSerializableWorklet: packWorklet,
  };

  // Given as the base, so that values cross as they are: this fake does the copying itself.
  const module = nativeObject(
    app,
    'Worklets',
    {},
    {
      ...serializers,
      createShareable,
      scheduleOnUI: scheduleOnUi,
      runOnUISync: runOnUi,
      scheduleOnRuntimeWithId: (_runtime: number, worklet: unknown) => scheduleOnUi(worklet),
      runOnRuntimeSyncWithId: (_runtime: number, worklet: unknown) => runOnUi(worklet),
      createSynchronizable: (held: unknown) => ({ held }),
      synchronizableGetDirty: readSynchronizable,
      synchronizableGetBlocking: readSynchronizable,
      synchronizableSetBlocking: (box: { held: unknown }, value: unknown) => void (box.held = value),
      ...ignored('synchronizableLock', 'synchronizableUnlock', 'setDynamicFeatureFlag', 'registerCustomSerializable'),
      getStaticFeatureFlag: () => false,
      reportFatalErrorOnJS: (message: string) => app.faults.add(`In a worklet: ${message}`),
    },
  );

  Object.assign(ui.global, {
    ...Object.fromEntries(Object.entries(serializers).map(([name, serialize]) => [`_${name}`, serialize])),
    ...ignored('_log', '_updateProps', '_dispatchCommand', '_notifyAboutProgress', '_notifyAboutEnd'),
    global: ui.global,
    _WORKLET: true,
    __RUNTIME_KIND: 2,
    __workletsModuleProxy: module,
    __customSerializationRegistry: [],
    performance: { now: () => performance.now() },
    requestAnimationFrame: (callback: (time: number) => void) =>
      void app.later(() => callback(performance.now()), FRAME),
    _getAnimationTimestamp: () => performance.now(),
    _scheduleRemoteFunctionOnJS: scheduleOnJs,
    _scheduleHostFunctionOnJS: scheduleOnJs,
    _toString: String,
    _measure: () => null,
  });

  let lastHandler = 0;
  return {
    turbo: {
      WorkletsModule: { installTurboModule: () => true },
      ReanimatedModule: { installTurboModule: () => true },
    },
    globals: {
      __workletsModuleProxy: module,
      __reanimatedModuleProxy: nativeObject(app, 'Reanimated', {
        getStaticFeatureFlag: () => false,
        getSettledUpdates: () => [],
        registerEventHandler: () => ++lastHandler,
        ...ignored('unregisterEventHandler', 'markNodeAsRemovable', 'unmarkNodeAsRemovable', 'setDynamicFeatureFlag'),
        ...ignored('configureLayoutAnimationBatch', 'setShouldAnimateExitingForTag'),
        ...ignored('runCSSTransition', 'unregisterCSSTransition'),
      }),
    },
  };
};
