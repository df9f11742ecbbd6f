import type { TextTable } from '../tables';
import { dayFirstDates } from './dayFirstDates';

/** All other texts show in English. The choice still tells the server which language to translate into. */
export const de: TextTable = {
  Anonymous: 'Visitante',
  Anonymous_tovik_pos: 'Cliente Tovik POS',
  Anonymous_tablet: 'Cliente de Pedido com Tablet',
  ...dayFirstDates('.'),
};
