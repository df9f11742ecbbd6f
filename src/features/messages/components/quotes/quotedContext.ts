import { createContext } from 'react';
import type { ChatMessage } from '@/features/chat/data/members/observePeople';

/**
 * The message that a row replies to; null if it isn't stored. The list reads all of them together, so that a quote needs
 * no query of its own and has its height from the first render. Undefined outside a list.
 */
export const QuotedContext = createContext<ChatMessage | null | undefined>(undefined);
