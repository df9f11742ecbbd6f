/** Languages recognised by their script. The first one with enough matching letters wins. */
const byLetters: [language: string, letters: RegExp][] = [
  ['ko', /[\u1100-\u11ff\u3130-\u318f\uac00-\ud7af]/g],
  // Before Chinese, because Japanese text contains Chinese characters as well as kana.
  ['ja', /[\u3040-\u30ff]/g],
  ['zh', /[\u3400-\u9fff]/g],
  ['th', /[\u0e00-\u0e7f]/g],
  ['ar', /[\u0600-\u06ff]/g],
  ['ru', /[\u0400-\u04ff]/g],
  ['vi', /[ăđơư\u1ea0-\u1ef9]/gi],
];

/** The share of letters that must match. It is low because people mix in Latin names and loan words. */
const ENOUGH = 1 / 10;

/** The most common words of Latin-script languages, without those that two of them share. */
const byWords: Record<string, string> = {
  en: "the and you is are of to what have it it's i'm for with this that not we my can will",
  de: 'der die das und ist nicht ich du wir ein eine zu mit auf für sie es wie auch haben',
  es: 'el los las y en está por con para una qué muy pero más hola gracias yo cuando bien',
  fr: 'le les des et est je vous pas une pour dans nous que avec sur mais bonjour merci très',
  pt: 'o os as em não com uma você muito mas mais obrigado isso eu também são é bem um',
  id: 'yang dan di ini itu tidak ada saya aku kamu ke dengan untuk akan sudah bisa apa kita',
};
const wordSets = Object.entries(byWords).map(([language, words]) => [language, new Set(words.split(' '))] as const);

/** The text's language code, or "und" if undetermined. */
export function identifyLanguage(text: string): string {
  const letters = text.match(/\p{L}/gu)?.length ?? 0;
  const told = byLetters.find(([, ofLanguage]) => (text.match(ofLanguage)?.length ?? 0) > letters * ENOUGH);
  if (told) return told[0];

  const words = text.toLowerCase().match(/[\p{L}']+/gu) ?? [];
  const scores = wordSets
    .map(([language, common]) => ({ language, score: words.filter(word => common.has(word)).length }))
    .sort((a, b) => b.score - a.score);
  const [first, second] = scores;
  return first && second && first.score > second.score ? first.language : 'und';
}
