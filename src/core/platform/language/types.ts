/** Language services that work on the device, without any server. */
export interface OnDeviceLanguage {
  /** The text's language code, like "ko", or "und" if undetermined. */
  identify(text: string): Promise<string>;
  /** False when this device has no translation service, or none for this pair: then `translate` fails. */
  canTranslate(source: string, target: string): Promise<boolean>;
  /** Downloads the language model first if needed. */
  translate(text: string, source: string, target: string): Promise<string>;
}
