/** What must not compile. Only the type check reads this file. */
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';

myEmitter.emit(EmitEventConstant.ALPHABET_POPUP, { data: 'A' });
// @ts-expect-error an event that nobody has declared
myEmitter.emit('ALPHABET', { data: 'A' });
// @ts-expect-error a wrong payload
myEmitter.emit(EmitEventConstant.ALPHABET_POPUP, { data: 7 });
// @ts-expect-error a missing payload
myEmitter.emit(EmitEventConstant.ALPHABET_POPUP);
// @ts-expect-error a listener that expects another payload
myEmitter.addListener(EmitEventConstant.ALPHABET_POPUP, (letter: string) => letter);
