/*
 * Connects to printers over TCP from Node, while the Bluetooth methods keep the answers of
 * noPrinters.
 */
import { connect } from 'node:net';
import { lanAddress } from './lanAddress';
import type { Printers } from './types';
import { noPrinters } from './unavailable';

/** Prints over the network. */
export const printers: Printers = {
  ...noPrinters,
  available: true,
  connectLan: address =>
    new Promise((resolve, reject) => {
      const socket = connect(lanAddress(address));
      socket.once('error', reject);
      socket.once('connect', () =>
        resolve({
          // Turns false once the socket has been ended or destroyed, or has failed.
          isOpen: () => socket.writable,
          write: bytes =>
            new Promise((written, failed) => socket.write(bytes, error => (error ? failed(error) : written()))),
          // Drops what is still unsent, so wait for the last write before closing.
          close: () => void socket.destroy(),
        }),
      );
    }),
  // The server's pictures have the printer's width already.
  resize: async picture => picture,
};
