/** The width of the paper in millimetres. */
export enum PrinterPaperSizeType {
  PAPER_SIZE_58 = 58,
  PAPER_SIZE_80 = 80,
}

export const PrintConnectionMethod = { BLUETOOTH: 'BLUETOOTH', LAN: 'LAN' } as const;
export const PrinterType = { BILL: 'BILL', KITCHEN: 'KITCHEN' } as const;

/** How a printer is connected. */
export enum PrinterConnectType {
  DEVICE_TYPE_USB = 1,
  DEVICE_TYPE_BLUETOOTH = 2,
  DEVICE_TYPE_ETHERNET = 3,
  DEVICE_TYPE_SERIAL = 4,
}

export const MIN_NUMBER_OF_COPY_PRINTER = 1;
export const MAX_NUMBER_OF_COPY_PRINTER = 5;
