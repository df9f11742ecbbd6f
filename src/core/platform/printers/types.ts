/** An open connection to a receipt printer. */
export interface PrinterLine {
  /** False once either side has ended it. */
  isOpen(): boolean | Promise<boolean>;
  /** Rejects if the connection ends before the bytes are out. */
  write(bytes: Uint8Array): Promise<void>;
  close(): void;
}

export interface BluetoothDeviceInfo {
  name: string;
  address: string;
}

export interface Printers {
  /** False where no printer can be reached, as in a browser. */
  readonly available: boolean;
  /** `address` may name a port after a colon. */
  connectLan(address: string): Promise<PrinterLine>;
  connectBluetooth(address: string): Promise<PrinterLine>;
  /** A picture in Base64, as a JPEG of that width. */
  resize(picture: string, width: number): Promise<string>;

  isBluetoothOn(): Promise<boolean>;
  /** Has the system ask the person. Resolves to false if they refuse. */
  switchBluetoothOn(): Promise<boolean>;
  /** The devices that the person has paired. */
  pairedDevices(): Promise<BluetoothDeviceInfo[]>;
}
