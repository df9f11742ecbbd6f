import i18n from '@/core/i18n/i18n';
import type { Printer, PrintJob } from '@/core/network/answers/orders';
import { printers } from '@/core/platform/printers';
import { requestBluetoothPermissions } from '@/core/utils/actions/permissions';
import { hideLoading, showAlertDialog, showError, showLoading } from '@/core/utils/feedback';
import { isAndroid } from '@/core/utils/platformInfo';
import { wait } from '@/core/utils/timing';
import { PrintConnectionMethod } from '../constants/printers';
import { addressOf, getConnectionType, getDelayPrinter, getPrinterPaperWidth } from '../functions/printers';
import { PosPrinter } from './posPrinter';

const TRIES = 5;
const PAUSE_BETWEEN_TRIES = 2000;
const PAUSE_BETWEEN_PRINTERS = 500;
const LINES_AFTER_PICTURES = 4;
/** A slow tablet works on the first picture before anything is sent. */
const TIME_FOR_PICTURES = 5000;

// --- Bluetooth ---

export const getStateBT = () => printers.isBluetoothOn();

export async function enableBT(): Promise<boolean> {
  if (isAndroid()) return printers.switchBluetoothOn();
  showAlertDialog({ message: i18n.t('title_printer_bluetooth_turn_on_confirm') });
  return false;
}

/** Whether Bluetooth can be used. Asks for what is missing. */
export async function checkStateBT(): Promise<boolean> {
  if (!(await requestBluetoothPermissions(true, true))) return false;
  return (await getStateBT()) || enableBT();
}

export const getDeviceListBT = async () => ((await checkStateBT()) ? printers.pairedDevices().catch(() => []) : []);

// --- Connections, by the printer's address ---

/** The attempts under way: two jobs for one printer share one. */
const attempts = new Map<string, Promise<boolean>>();
const results = new Map<string, boolean>();
/** When each connection is closed. */
const closings = new Map<string, { timer: ReturnType<typeof setTimeout>; at: number }>();

export const clearPrinterConnection = () => results.clear();

async function tryToConnect(address: string, method: Printer['connection_method']): Promise<boolean> {
  for (let left = TRIES; left > 0; left -= 1) {
    try {
      await PosPrinter.connectMultiple(address, getConnectionType(method));
      return true;
    } catch {
      if (left > 1) await wait(PAUSE_BETWEEN_TRIES);
    }
  }
  return false;
}

async function connect(address: string, method: Printer['connection_method']): Promise<boolean> {
  const attempt = attempts.get(address) ?? tryToConnect(address, method);
  attempts.set(address, attempt);
  const isConnected = await attempt;
  attempts.delete(address);
  results.set(address, isConnected);
  return isConnected;
}

/** A shorter job never cuts off a longer one that still prints. */
function closeLater(address: string, delay: number): void {
  const pending = closings.get(address);
  const at = Math.max(Date.now() + delay, pending?.at ?? 0);
  clearTimeout(pending?.timer);
  const close = () => {
    closings.delete(address);
    PosPrinter.closeConnectMultiple(address);
  };
  closings.set(address, { timer: setTimeout(close, at - Date.now()), at });
}

// --- Jobs ---

type Pictures = NonNullable<PrintJob['images']>[string];

const showPrintError = () => showError(i18n.t('error_print_error'));

/**
 * Sends the pictures in this order. Those that a broken connection has swallowed are sent once more, because a ticket
 * that nobody prints is an order that nobody cooks.
 */
async function send(printer: Printer, pictures: readonly string[], isLastTry = false): Promise<void> {
  const { connection_method: method, paper_size } = printer;
  const address = addressOf(printer);
  const width = getPrinterPaperWidth(paper_size);
  const sent = pictures.map(picture => PosPrinter.printImageBase64Multiple(address, picture, width));
  if (method === PrintConnectionMethod.BLUETOOTH) sent.push(PosPrinter.feedLine(address, LINES_AFTER_PICTURES));
  closeLater(address, TIME_FOR_PICTURES + getDelayPrinter(method, pictures.join('').length));
  const results = await Promise.allSettled(sent);
  const lost = pictures.filter((_, index) => results[index]?.status === 'rejected');
  if (lost.length === 0) return;
  console.warn('CheckPrinter: pictures were not printed', lost.length);
  if (isLastTry || !(await connect(address, method))) return showPrintError();
  return send(printer, lost, true);
}

async function printOn(printer: Printer, pictures: Pictures | undefined, copies: number): Promise<void> {
  const { connection_method: method } = printer;
  const address = addressOf(printer);
  if (!address || !pictures) return showPrintError();
  if (method === PrintConnectionMethod.BLUETOOTH && !(await checkStateBT())) {
    return showError(i18n.t('error_print_bluetooth_permission'));
  }
  if (!(await connect(address, method))) return showPrintError();
  const each = pictures.flatMap(({ image }) => Array.from({ length: copies }, () => image ?? ''));
  // Not awaited: a printer that has run out of paper must not hold up the others, nor the person.
  void send(printer, each);
}

/** Prints a job on its printers, one after the other. It never fails: what goes wrong is said. */
export async function printMultiplePOS(job: PrintJob | undefined, copies = 1, isAuto = true): Promise<void> {
  const { printers: found, images } = job ?? {};
  if (!found?.length || !images) {
    if (!isAuto) showPrintError();
    return;
  }
  // An automatic run hides no overlay either: it may be that of an order which is just being made.
  if (!isAuto) showLoading();
  for (const printer of found) {
    await printOn(printer, images[printer.paper_size ?? ''], copies).catch((error: unknown) => {
      console.warn('CheckPrinter: a printer has failed', String(error));
      showPrintError();
    });
    await wait(PAUSE_BETWEEN_PRINTERS);
  }
  if (!isAuto) hideLoading();
}

export const printMultiplePOSManual = (
  { images, printer }: { images: PrintJob['images']; printer: Printer },
  copies = 1,
) => void printMultiplePOS({ images, printers: [printer] }, copies, false);
