/*
 * Reads codes with `expo-camera`, live from the back camera or from a picture file. The camera
 * reports one code at a time, so each text is wrapped in an array of one to suit `onCodes`.
 */
import { CameraView, scanFromURLAsync, type BarcodeSettings } from 'expo-camera';
import { manufacturer, modelName } from 'expo-device';
import { StyleSheet } from 'react-native';
import { escapeAddress } from '../files/escapeAddress';
import { needsFixedFormat } from './needsFixedFormat';
import type { Scanner, ScannerViewProps } from './types';

const CODES: BarcodeSettings = { barcodeTypes: ['qr', 'ean13'] };

const ScannerView = ({ onCodes, onUnavailable }: ScannerViewProps) => (
  <CameraView
    facing="back"
    pictureSize={needsFixedFormat(manufacturer, modelName) ? '640x480' : undefined}
    barcodeScannerSettings={CODES}
    onBarcodeScanned={({ data }) => onCodes([data])}
    onMountError={onUnavailable}
    style={StyleSheet.absoluteFill}
  />
);

export const scanner: Scanner = {
  View: ScannerView,
  // Looks for QR codes only, while the live view also takes EAN-13.
  readPicture: async uri => (await scanFromURLAsync(escapeAddress(uri), ['qr'])).map(({ data }) => data),
};
