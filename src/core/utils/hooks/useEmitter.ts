import { useEffect, useEffectEvent, useState } from 'react';
import { myEmitter, type EventHandler, type EventName, type EventPayloads } from '../emitter';

/** Listens while the component is mounted, always with the handler of its latest render. */
export function useEmitter<Name extends EventName>(name: Name | undefined, handler: EventHandler<Name> | undefined) {
  const hear = useEffectEvent((payload: EventPayloads[Name]) => handler?.(payload));
  useEffect(() => {
    if (!name) return undefined;
    const listener = (payload: EventPayloads[Name]) => hear(payload);
    myEmitter.addListener(name, listener);
    return () => void myEmitter.off(name, listener);
  }, [name]);
  return myEmitter;
}

/** How often the event has been heard: a value that changes with each. */
export function useEventCount(name: EventName | undefined): number {
  const [count, setCount] = useState(0);
  useEmitter(name, () => setCount(now => now + 1));
  return count;
}
