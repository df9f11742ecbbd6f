import type { TextTable } from '../tables';

export const de: TextTable = {
  Anonymous: 'Visitante',
  Anonymous_tovik_pos: 'Cliente Tovik POS',
  Anonymous_tablet: 'Cliente de Pedido com Tablet',
};
