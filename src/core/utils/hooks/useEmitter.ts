import { myEmitter } from '../emitter';
import { useWatchedEffect } from './useWatchedEffect';

/**
 * Listens while the component is mounted. The handler is the one from the drawing at which the name or one of `watched`
 * last changed, so name there what the handler reads.
 */
export function useEmitter<Payload = unknown>(
  name: string | undefined,
  handler: ((payload: Payload) => void) | undefined,
  watched: readonly unknown[] = [],
) {
  useWatchedEffect(() => {
    if (!name || !handler) return undefined;
    myEmitter.addListener(name, handler);
    return () => void myEmitter.off(name, handler);
  }, [name, ...watched]);
  return myEmitter;
}
