import { decode } from 'jpeg-js';
import { printers } from '@/core/platform/printers';
import { feedCommand, toRaster } from '@/core/platform/printers/raster';
import type { PrinterLine } from '@/core/platform/printers/types';
import { PrinterConnectType } from '../constants/printers';

const FULL_WIDTH = 576;

/** By the printer's address. What is sent waits for what was sent before. */
const lines = new Map<string, { line: PrinterLine; sent: Promise<unknown> }>();

function fromBase64(text: string): Uint8Array {
  const binary = atob(text);
  return Uint8Array.from({ length: binary.length }, (_, i) => binary.charCodeAt(i));
}

/** Resolves once the bytes are out. After a failure, what waits behind it is still tried. */
function send(address: string, make: () => Uint8Array | Promise<Uint8Array>): Promise<void> {
  const open = lines.get(address);
  if (!open) return Promise.reject(new Error('This printer is not connected'));
  const sent = open.sent.catch(() => {}).then(async () => open.line.write(await make()));
  open.sent = sent;
  return sent;
}

/** Receipt printers. Several can be connected at once. */
export const PosPrinter = {
  async connectMultiple(address: string, type: PrinterConnectType = PrinterConnectType.DEVICE_TYPE_ETHERNET) {
    const isBluetooth = type === PrinterConnectType.DEVICE_TYPE_BLUETOOTH;
    const line = await (isBluetooth ? printers.connectBluetooth(address) : printers.connectLan(address));
    lines.get(address)?.line.close();
    lines.set(address, { line, sent: Promise.resolve() });
  },
  closeConnectMultiple(address: string) {
    lines.get(address)?.line.close();
    lines.delete(address);
  },
  closeAllConnect() {
    for (const address of lines.keys()) PosPrinter.closeConnectMultiple(address);
  },
  /** The picture is a JPEG. */
  printImageBase64Multiple: (address: string, picture: string, width = FULL_WIDTH) =>
    send(address, async () =>
      toRaster(decode(fromBase64(await printers.resize(picture, width)), { useTArray: true, formatAsRGBA: true })),
    ),
  feedLine: (address: string, count: number) => send(address, () => feedCommand(count)),
};
