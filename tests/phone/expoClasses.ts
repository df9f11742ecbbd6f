/** The base classes that Expo's native core gives to every Expo module. */

type Listener = (...payload: unknown[]) => void;

export class EventEmitter {
  private readonly listeners = new Map<string, Set<Listener>>();

  addListener(name: string, listener: Listener) {
    this.listeners.set(name, (this.listeners.get(name) ?? new Set<Listener>()).add(listener));
    return { remove: () => this.removeListener(name, listener) };
  }

  removeListener(name: string, listener: Listener) {
    this.listeners.get(name)?.delete(listener);
  }

  removeAllListeners(name: string) {
    this.listeners.delete(name);
  }

  emit(name: string, ...payload: unknown[]) {
    for (const listener of Array.from(this.listeners.get(name) ?? [])) listener(...payload);
  }
}

export class NativeModule extends EventEmitter {
  constructor(readonly __expo_module_name__: string) {
    super();
  }
}

export class SharedObject extends EventEmitter {
  release() {}
}
