/*
 * Hands out the data layer's join function unchanged, as a hook.
 */
import { joinOpenChat } from '../data/joinOpenChat';

export const useJoinOpenChat = () => ({ joinOpenChat });
