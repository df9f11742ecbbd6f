/*
 * Answers where no printer can be reached: connecting and resizing reject, and Bluetooth counts as
 * off with nothing paired.
 */
import type { Printers } from './types';

const fail = () => Promise.reject(new Error('No printer can be reached from here'));

export const noPrinters: Printers = {
  available: false,
  connectLan: fail,
  connectBluetooth: fail,
  resize: fail,
  isBluetoothOn: async () => false,
  switchBluetoothOn: async () => false,
  pairedDevices: async () => [],
};
