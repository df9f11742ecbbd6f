import { getKeyboardHeight } from '@/core/storage/settings';
import { setDefaultKeyboardHeight } from '@/core/utils/globalVariable';
import { normalize } from './sizes';

/**
 * The panels that replace the keyboard need its height before it has been shown: use the saved one, or a typical one.
 */
export const restoreKeyboardHeight = () => setDefaultKeyboardHeight(getKeyboardHeight() ?? normalize(250));
