/*
 * Checks short messages that are told by their script, by their common words, or not at all.
 */
import { expect, test } from 'vitest';
import { identifyLanguage } from './identify';

// The Korean text has 12 Hangul letters among 21, well over the required tenth despite the Latin
// name.
test.each([
  ['ko', '내일 몇 시에 만날까요? Starbucks에서요?'],
  ['ja', '明日の会議は十時からです'],
  ['zh', '明天我们几点见面？'],
  ['ru', 'Во сколько встречаемся завтра?'],
  ['ar', 'متى نلتقي غدا؟'],
  ['vi', 'Mai mấy giờ mình gặp nhau?'],
  ['en', "I'm late, can you wait for me?"],
  ['de', 'Ich komme später, wartet nicht auf mich'],
  ['es', '¿Cuándo llegas? Estoy en la puerta con los niños'],
  ['pt', 'Você vem com a gente? Eu também vou'],
  ['id', 'Kita ketemu di mana? Saya sudah di sini'],
  ['und', 'OK 👍 12:30'],
  ['und', ''],
])('language of a text: %s', (language, text) => {
  expect(identifyLanguage(text)).toBe(language);
});
