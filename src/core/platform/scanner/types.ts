import type { ComponentType } from 'react';

export interface ScannerViewProps {
  /** Called again and again with the texts of the QR codes and EAN-13 barcodes in view. */
  onCodes: (texts: string[]) => void;
  /** The camera can't be used: there is none, or a browser was refused it. */
  onUnavailable: () => void;
}

/** Reads codes from the back camera and from pictures. */
export interface Scanner {
  /** Fills its parent. The camera runs for as long as it is mounted. */
  View: ComponentType<ScannerViewProps>;
  /** The texts of the QR codes in a picture on this device. Rejects if the file is no picture. */
  readPicture(uri: string): Promise<string[]>;
}
