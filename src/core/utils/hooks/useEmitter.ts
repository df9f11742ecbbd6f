import { myEmitter, type EventHandler, type EventName } from '../emitter';
import { useWatchedEffect } from './useWatchedEffect';

/**
 * Listens while the component is mounted. The handler is the one from the render in which the name or one of `watched`
 * last changed, so name there what the handler reads.
 */
export function useEmitter<Name extends EventName>(
  name: Name | undefined,
  handler: EventHandler<Name> | undefined,
  watched: readonly unknown[] = [],
) {
  useWatchedEffect(() => {
    if (!name || !handler) return undefined;
    myEmitter.addListener(name, handler);
    return () => void myEmitter.off(name, handler);
  }, [name, ...watched]);
  return myEmitter;
}
