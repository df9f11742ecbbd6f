import { beforeEach, expect, test, vi } from 'vitest';
import { language } from '@/core/platform/language';
import { detectLanguage, translateText } from './translateText';

const identify = vi.spyOn(language, 'identify');
const translate = vi.spyOn(language, 'translate');

beforeEach(() => {
  identify.mockReset().mockResolvedValue('eng');
  translate.mockReset().mockImplementation(async (text, from, to) => `${text} (${from}-${to})`);
});

test('a single Korean letter is detected as Korean, an ambiguous text as no language', async () => {
  expect([await detectLanguage('한'), await detectLanguage('')]).toEqual(['ko', undefined]);
  expect(identify).not.toHaveBeenCalled();
  identify.mockResolvedValueOnce('und').mockRejectedValueOnce(new Error('no model'));
  expect([await detectLanguage('123'), await detectLanguage('hi'), await detectLanguage('hi')]).toEqual([
    undefined,
    undefined,
    'eng',
  ]);
});

test.each([
  ['our codes are not the translator’s', 'en_dev', 'cn', 'hi (en-zh)'],
  ['the source is found out', undefined, 'jp', 'hi (en-ja)'],
  ['other codes as they are', 'fr', 'vie', 'hi (fr-vi)'],
  ['the same language twice', 'ko_dev', 'kor', undefined],
  ['no target', 'en', undefined, undefined],
])('translating: %s', async (_, source, target, translated) => {
  expect(await translateText('hi', source, target)).toBe(translated);
});

test('a failing translator fails the call', async () => {
  translate.mockRejectedValue(new Error('no model'));
  await expect(translateText('hi', 'en', 'ko')).rejects.toThrow('no model');
});
