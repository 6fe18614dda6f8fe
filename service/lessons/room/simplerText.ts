import type { Locale } from '@dovrane/ui/languages/locale.ts';

/**
 * A text that is easier to read: heavy phrases become plain ones, and long sentences two. It may hold the marks of inline text;
 * code and addresses stay as they are.
 */
export function simplerText(text: string, locale: Locale): string {
  const pieces = text.split(/(`[^`]*`|\]\([^)]*\))/);
  return pieces.map((piece, at) => (at % 2 ? piece : simplerPiece(piece, locale))).join('');
}

function simplerPiece(text: string, locale: Locale): string {
  const plain = PLAINER[locale].reduce(
    (all, [heavy, light]) =>
      all.replace(new RegExp(`(?<!\\p{L})(?:${heavy})(?!\\p{L})`, 'giu'), (found) =>
        /^\p{Lu}/u.test(found) ? capitalised(light) : light,
      ),
    text,
  );
  return plain.replace(/[^.!?]+[.!?]*/gu, (sentence) => shorter(sentence, BUT[locale]));
}

const capitalised = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);

/** In words, of a sentence that one reads twice. */
const LONG = 16;
/** Fewer than that say too little alone. */
const FEW = 5;

function shorter(sentence: string, but: string): string {
  if (countOf(sentence) < LONG) return sentence;
  const pause = new RegExp(`; +|, +(?=${but} )`, 'gu');
  for (const { 0: mark, index } of sentence.matchAll(pause)) {
    const [first, second] = [sentence.slice(0, index), sentence.slice(index + mark.length)];
    if (countOf(first) < FEW || countOf(second) < FEW) continue;
    return `${first}. ${shorter(capitalised(second), but)}`;
  }
  return sentence;
}

const countOf = (text: string) => text.match(/\p{L}+/gu)?.length ?? 0;

const BUT: Readonly<Record<Locale, string>> = {
  fr: 'mais',
  en: 'but',
  de: 'aber',
  it: 'ma',
  es: 'pero',
  pt: 'mas',
};

const PLAINER: Readonly<Record<Locale, readonly (readonly [heavy: string, light: string])[]>> = {
  fr: [
    ['afin de', 'pour'],
    ['en raison du fait que', 'parce que'],
    ['dans le cas où', 'si'],
    ["à l’heure actuelle|à l'heure actuelle", 'aujourd’hui'],
    ['un grand nombre de', 'beaucoup de'],
    ['par conséquent', 'donc'],
    ['préalablement à', 'avant'],
  ],
  en: [
    ['in order to', 'to'],
    ['due to the fact that', 'because'],
    ['in the event that', 'if'],
    ['at the present time', 'now'],
    ['a large number of', 'many'],
    ['prior to', 'before'],
    ['approximately', 'about'],
    ['utili[sz]e', 'use'],
  ],
  de: [
    ['aufgrund der Tatsache,? dass', 'weil'],
    ['zum gegenwärtigen Zeitpunkt', 'jetzt'],
    ['eine grosse Anzahl|eine große Anzahl|eine Vielzahl von', 'viele'],
    ['in der Regel', 'meist'],
    ['des Weiteren', 'auch'],
    ['infolgedessen', 'darum'],
    ['lediglich', 'nur'],
  ],
  it: [
    ['al fine di', 'per'],
    ['a causa del fatto che', 'perché'],
    ['nel caso in cui', 'se'],
    ['al momento attuale', 'ora'],
    ['un gran numero di', 'molti'],
    ['di conseguenza', 'quindi'],
    ['esclusivamente', 'solo'],
  ],
  es: [
    ['con el fin de', 'para'],
    ['debido al hecho de que', 'porque'],
    ['en el caso de que', 'si'],
    ['en el momento actual', 'ahora'],
    ['un gran número de', 'muchos'],
    ['por consiguiente', 'por eso'],
    ['exclusivamente', 'solo'],
  ],
  pt: [
    ['com o objetivo de', 'para'],
    ['devido ao facto de que', 'porque'],
    ['no momento atual', 'agora'],
    ['um grande número de', 'muitos'],
    ['por conseguinte', 'por isso'],
    ['exclusivamente', 'só'],
  ],
};
