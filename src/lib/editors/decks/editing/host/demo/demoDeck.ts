import { newDeck } from '@dovrane/engines/deck/write/newDeck.ts';
import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { OFFICE_LANGUAGES } from '#lib/core/texts/officeLanguages.ts';
import { DEMO_WORDS } from './demoWords.ts';

/** A deck to look around in: steps, a chart, a table. */
export function demoDeck(locale: Locale): Uint8Array {
  const words = DEMO_WORDS[locale];
  const point = (text: string) => ({ words: [{ text }], level: 0 });
  return newDeck({
    title: words.title,
    language: OFFICE_LANGUAGES[locale],
    slides: [
      { kind: 'title', title: words.title, points: [point(words.subtitle)] },
      { kind: 'content', title: words.day, points: words.day3.map(point), steps: true },
      {
        kind: 'content',
        title: words.year,
        shows: {
          kind: 'chart',
          form: 'columns',
          categories: words.seasons,
          series: [{ name: words.bees, values: [10, 25, 50, 20] }],
        },
      },
      {
        kind: 'content',
        title: words.who,
        shows: {
          kind: 'table',
          rows: words.roles.map((row) => row.map((text) => [{ text }])),
        },
      },
    ],
  });
}
