/** Languages that their letters tell. The first that a text has enough of counts. */
const byLetters: [language: string, letters: RegExp][] = [
  ['ko', /[\u1100-\u11ff\u3130-\u318f\uac00-\ud7af]/g],
  // Japanese writes Chinese characters, too, but never for long without its own.
  ['ja', /[\u3040-\u30ff]/g],
  ['zh', /[\u3400-\u9fff]/g],
  ['th', /[\u0e00-\u0e7f]/g],
  ['ar', /[\u0600-\u06ff]/g],
  ['ru', /[\u0400-\u04ff]/g],
  ['vi', /[ăđơư\u1ea0-\u1ef9]/gi],
];

/** One letter in so many is enough: people mix in names and loan words of the Latin alphabet. */
const ENOUGH = 1 / 10;

/** The commonest words of languages that share their letters, without those that two of them share. */
const byWords: Record<string, string> = {
  en: "the and you is are of to what have it it's i'm for with this that not we my can will",
  de: 'der die das und ist nicht ich du wir ein eine zu mit auf für sie es wie auch haben',
  es: 'el los las y en está por con para una qué muy pero más hola gracias yo cuando bien',
  fr: 'le les des et est je vous pas une pour dans nous que avec sur mais bonjour merci très',
  pt: 'o os as em não com uma você muito mas mais obrigado isso eu também são é bem um',
  id: 'yang dan di ini itu tidak ada saya aku kamu ke dengan untuk akan sudah bisa apa kita',
};
const wordSets = Object.entries(byWords).map(([language, words]) => [language, new Set(words.split(' '))] as const);

/** A language's code, or "und" when the text doesn't tell. */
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
