import { useReadFields } from '@/core/utils/hooks/useReadFields';
import { chatStore } from '../data/store/chatStore';

/** The chat store for components. A component re-renders only when a field that it has read changes. */
export const useChatStore = () => useReadFields(chatStore);
