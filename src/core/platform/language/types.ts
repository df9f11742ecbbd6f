/** Language services that work on the device, without any server. */
export interface OnDeviceLanguage {
  /** The language's code, like "ko", or "und" when the text doesn't tell. */
  identify(text: string): Promise<string>;
  /** False when this device has no translation service, or none for this pair: then `translate` fails. */
  canTranslate(source: string, target: string): Promise<boolean>;
  /** Loads the language's model first when the device lacks it. */
  translate(text: string, source: string, target: string): Promise<string>;
}
