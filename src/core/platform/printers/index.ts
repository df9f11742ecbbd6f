import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import BluetoothClassic from 'react-native-bluetooth-classic';
import TcpSocket from 'react-native-tcp-socket';
import { lanAddress } from './lanAddress';
import type { Printers } from './types';

const LONGEST_WAIT = 5000;

export const printers: Printers = {
  available: true,

  connectLan: address =>
    new Promise((resolve, reject) => {
      const socket = TcpSocket.createConnection({ ...lanAddress(address), connectTimeout: LONGEST_WAIT }, () =>
        resolve({
          write: bytes =>
            new Promise((written, failed) => {
              socket.write(bytes, undefined, error => (error ? failed(error) : written()));
            }),
          close: () => void socket.destroy(),
        }),
      );
      socket.on('error', reject);
    }),

  async connectBluetooth(address) {
    const device = await BluetoothClassic.connectToDevice(address);
    return {
      async write(bytes) {
        // The bridge carries text, so each byte becomes one character.
        const text = Array.from(bytes, byte => String.fromCharCode(byte)).join('');
        if (!(await device.write(text, 'latin1'))) throw new Error('The printer took nothing');
      },
      close: () => void device.disconnect().catch(() => {}),
    };
  },

  async resize(picture, width) {
    const context = ImageManipulator.manipulate(`data:image/jpeg;base64,${picture}`);
    context.resize({ width });
    const image = await context.renderAsync();
    try {
      const saved = await image.saveAsync({ format: SaveFormat.JPEG, compress: 1, base64: true });
      return saved.base64 ?? picture;
    } finally {
      image.release();
      context.release();
    }
  },

  isBluetoothOn: () => BluetoothClassic.isBluetoothEnabled(),
  switchBluetoothOn: () => BluetoothClassic.requestBluetoothEnabled().catch(() => false),
  async pairedDevices() {
    const devices = await BluetoothClassic.getBondedDevices();
    return devices.map(({ name, address }) => ({ name, address }));
  },
};
