/*
 * Reaches receipt printers over a network socket or classic Bluetooth, and scales pictures to a
 * given width. Both ways of connecting give the same kind of line, so a caller writes bytes
 * without knowing which one carries them. The socket's state is tracked here through its events,
 * while a Bluetooth device is asked each time.
 */
import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import BluetoothClassic from 'react-native-bluetooth-classic';
import TcpSocket from 'react-native-tcp-socket';
import { lanAddress } from './lanAddress';
import type { Printers } from './types';

const LONGEST_WAIT = 5000;
const ENDED = 'The connection to the printer has ended';

export const printers: Printers = {
  available: true,

  connectLan: address =>
    new Promise((resolve, reject) => {
      let isOpen = true;
      // The socket itself never answers a write that its end has cut off.
      const unsent = new Set<(error: Error) => void>();
      const socket = TcpSocket.createConnection({ ...lanAddress(address), connectTimeout: LONGEST_WAIT }, () =>
        resolve({
          isOpen: () => isOpen,
          write: bytes =>
            new Promise<void>((written, failed) => {
              // Thrown inside the promise's executor, so the caller gets a rejection.
              if (!isOpen) throw new Error(ENDED);
              unsent.add(failed);
              socket.write(bytes, undefined, error => {
                unsent.delete(failed);
                if (error) failed(error);
                else written();
              });
            }),
          close: () => void socket.destroy(),
        }),
      );
      const end = () => {
        isOpen = false;
        // Before the connection is made, reject fails connectLan; afterwards it has no effect, and
        // only the writes still waiting fail. A second run, as when close follows error, finds
        // nothing left to fail.
        for (const fail of [reject, ...unsent]) fail(new Error(ENDED));
        unsent.clear();
      };
      socket.on('error', end);
      socket.on('close', end);
    }),

  async connectBluetooth(address) {
    const device = await BluetoothClassic.connectToDevice(address);
    return {
      // A query that fails counts as a closed connection.
      isOpen: () => device.isConnected().catch(() => false),
      async write(bytes) {
        // The bridge carries text, so each byte becomes one character.
        const text = Array.from(bytes, byte => String.fromCharCode(byte)).join('');
        // Latin-1 turns each character back into one byte: 0xff stays one byte, where UTF-8 would
        // send two.
        if (!(await device.write(text, 'latin1'))) throw new Error('The printer took nothing');
      },
      close: () => void device.disconnect().catch(() => {}),
    };
  },

  async resize(picture, width) {
    const context = ImageManipulator.manipulate(`data:image/jpeg;base64,${picture}`);
    // Only the width is given, so the height follows in proportion.
    context.resize({ width });
    const image = await context.renderAsync();
    try {
      const saved = await image.saveAsync({ format: SaveFormat.JPEG, compress: 1, base64: true });
      return saved.base64 ?? picture;
    } finally {
      // Both hold native memory, so they are released even if saving fails.
      image.release();
      context.release();
    }
  },

  isBluetoothOn: () => BluetoothClassic.isBluetoothEnabled(),
  // A request that fails counts as a refusal.
  switchBluetoothOn: () => BluetoothClassic.requestBluetoothEnabled().catch(() => false),
  async pairedDevices() {
    const devices = await BluetoothClassic.getBondedDevices();
    return devices.map(({ name, address }) => ({ name, address }));
  },
};
