import { decode } from 'jpeg-js';
import { printers } from '@/core/platform/printers';
import { feedCommand, toRaster } from '@/core/platform/printers/raster';
import type { PrinterLine } from '@/core/platform/printers/types';
import { PrinterConnectType } from '../constants/printers';

const FULL_WIDTH = 576;

/** By the printer's address. What is sent waits for what was sent before. */
const lines = new Map<string, { line: PrinterLine; sent: Promise<unknown> }>();

function close(address: string, open = lines.get(address)) {
  // Closing one that has been replaced could end its successor: Bluetooth knows only the address.
  if (!open || lines.get(address) !== open) return;
  lines.delete(address);
  open.line.close();
}

function fromBase64(text: string): Uint8Array {
  const binary = atob(text);
  return Uint8Array.from({ length: binary.length }, (_, i) => binary.charCodeAt(i));
}

/** Resolves once the bytes are out. A connection that fails is closed, and what waits behind it fails too. */
function send(address: string, make: () => Uint8Array | Promise<Uint8Array>): Promise<void> {
  const open = lines.get(address);
  if (!open) return Promise.reject(new Error('This printer is not connected'));
  const write = async () => {
    const bytes = await make();
    await open.line.write(bytes).catch((error: unknown) => {
      close(address, open);
      throw error;
    });
  };
  const sent = open.sent.catch(() => {}).then(write);
  open.sent = sent;
  return sent;
}

/** Receipt printers. Several can be connected at once. */
export const PosPrinter = {
  /** Keeps a connection that is open: another job may still print, and most printers take only one. */
  async connectMultiple(address: string, type: PrinterConnectType = PrinterConnectType.DEVICE_TYPE_ETHERNET) {
    if (await lines.get(address)?.line.isOpen()) return;
    close(address);
    const isBluetooth = type === PrinterConnectType.DEVICE_TYPE_BLUETOOTH;
    const line = await (isBluetooth ? printers.connectBluetooth(address) : printers.connectLan(address));
    lines.set(address, { line, sent: Promise.resolve() });
  },
  closeConnectMultiple: (address: string) => close(address),
  closeAllConnect() {
    for (const address of lines.keys()) close(address);
  },
  /** The picture is a JPEG. */
  printImageBase64Multiple: (address: string, picture: string, width = FULL_WIDTH) =>
    send(address, async () =>
      toRaster(decode(fromBase64(await printers.resize(picture, width)), { useTArray: true, formatAsRGBA: true })),
    ),
  feedLine: (address: string, count: number) => send(address, () => feedCommand(count)),
};
