import { useTranslation } from '@/core/i18n/useTranslation';
import { isPlainRecord } from '../values';

type Translate = (key: string) => string;

function readRecord(message: string) {
  try {
    const record: unknown = JSON.parse(message);
    return isPlainRecord(record) ? record : undefined;
  } catch {
    return undefined;
  }
}

/**
 * A validation message is a translation key, or a JSON record: `keyT` is the key of a text with placeholders such as
 * "{{min}}", `options` has their values, and `optionsTx` has values that are translation keys themselves.
 */
export function translateValidationMessage(message: unknown, t: Translate): string {
  if (typeof message !== 'string' || !message) return '';
  const record = readRecord(message);
  if (!record) return t(message);
  const { keyT, options, optionsTx } = record;
  const translated = Object.entries(optionsTx ?? {}).map(([name, key]) => [name, t(String(key))] as const);
  const fillings = new Map<string, unknown>([...Object.entries(options ?? {}), ...translated]);
  return t(String(keyT)).replace(/\{\{\s*(\w+)\s*\}\}/g, (placeholder, name: string) =>
    String(fillings.get(name) ?? placeholder),
  );
}

export function useMessageYupTranslation(message: unknown) {
  const { t } = useTranslation();
  return translateValidationMessage(message, t);
}
