import { SUPPORTED_LOCALES, type Locale } from '@dovrane/ui/languages/locale.ts';

/** Words that stand in nearly every text of a language. Some belong to several. */
const FREQUENT: Readonly<Record<Locale, string>> = {
  en: 'the of and to in is that for it with you are this not have from or your can was be an by has',
  fr: 'le la les de des du un une et est en il que qui pour dans vous ce cette pas sur avec au à ou ne l d',
  de: 'der die das und ist nicht ein eine zu den mit von auf sie für im in sich dem es auch wird was hat',
  it: 'il la i le gli di del della un una e è che per non sono si da in con nel questo più o l lo ha',
  es: 'el la los las de del un una y es en que por para con no se lo su al este más o ha',
  pt: 'o os as de do da um uma e é em que por para com não se no na ao este mais ou foi',
};
const languagesOf = new Map<string, Locale[]>();
for (const locale of SUPPORTED_LOCALES) {
  for (const word of FREQUENT[locale].split(' ')) {
    languagesOf.set(word, [...(languagesOf.get(word) ?? []), locale]);
  }
}

/** How much more must speak for one language than for the next: a third of a word that no other one has. */
const CLEARLY = 0.3;

/** The language in which a text is written; undefined where that is in doubt. */
export function languageOf(text: string): Locale | undefined {
  const found = new Map<Locale, number>();
  for (const [word] of text.toLowerCase().matchAll(/\p{L}+/gu)) {
    const languages = languagesOf.get(word) ?? [];
    // A word says the less, the more languages have it.
    for (const one of languages) found.set(one, (found.get(one) ?? 0) + 1 / languages.length);
  }
  const [best, second] = [...found].toSorted(([, one], [, other]) => other - one);
  return best && best[1] - (second?.[1] ?? 0) >= CLEARLY ? best[0] : undefined;
}
