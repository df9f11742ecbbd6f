/*
 * Holds the small decisions about printing: which connection a printer uses, how it is named, how
 * wide the paper is, how long to wait and whether this device may print. Bluetooth is the one
 * method tested for, so each other value, null and undefined included, is treated as a network
 * printer.
 */
import i18n from '@/core/i18n/i18n';
import type { Printer } from '@/core/network/answers/orders';
import { getDeviceId } from '@/core/utils/identity';
import { isAndroid } from '@/core/utils/platformInfo';
import { PrintConnectionMethod, PrinterConnectType, PrinterPaperSizeType } from '../constants/printers';

type Method = string | null | undefined;
const isBluetooth = (method: Method) => method === PrintConnectionMethod.BLUETOOTH;

/** Dots across the paper. */
export const getPrinterPaperWidth = (paperSize?: number | null) =>
  paperSize === PrinterPaperSizeType.PAPER_SIZE_58 ? 384 : 576;

export const getConnectionType = (method: Method) =>
  isBluetooth(method) ? PrinterConnectType.DEVICE_TYPE_BLUETOOTH : PrinterConnectType.DEVICE_TYPE_ETHERNET;

export const getPrintMethodConnection = (method: Method) =>
  i18n.t(isBluetooth(method) ? 'title_add_printer_method_bluetooth' : 'title_add_printer_method_ip_address');

/** Whether this device may print for a business. */
export const hasPermissionPrint = (setting?: { print_device_ids?: readonly string[] | null } | null) =>
  setting?.print_device_ids?.includes(getDeviceId()) ?? false;

export const getPrinterQuality = () => (isAndroid() ? 40 : 90);

/** How long a connection stays open for so much Base64 text, in milliseconds. */
export const getDelayPrinter = (method: Method, length: number) => (isBluetooth(method) ? length * 2 : length / 2);

/**
 * The IP address wins if both are stored, whatever the connection method. An empty one falls
 * through to the Bluetooth address, and without either the result is an empty text.
 */
export const addressOf = ({ ip_address, bluetooth_mac_address }: Printer) => ip_address || bluetooth_mac_address || '';
