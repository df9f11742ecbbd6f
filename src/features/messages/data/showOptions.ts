import { myEmitter } from '@/core/utils/emitter';
import type { MessageKey } from '../functions/messageKey';

/** Asks the message's row to open its options popup. */
export const showOptionsOf = ({ message_id = 0, id }: MessageKey) => myEmitter.emit('SHOW_TOOLTIP', { message_id, id });
