/*
 * Offers the two change functions to components as hooks without state.
 */
import { changeEmail, changePhone } from '../data/changeTarget';

export const useChangePhone = () => ({ changePhone });
export const useChangeEmail = () => ({ changeEmail });
