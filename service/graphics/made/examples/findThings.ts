import { readFileSync } from 'node:fs';
import { SUPPORTED_LOCALES, type Locale } from '@dovrane/ui/languages/locale.ts';
import * as v from 'valibot';
import { wordsOf } from '../../../common/searchText.ts';
import { isSmallWord } from '../../../common/smallWords.ts';
import { stemOf } from '../../../common/stems.ts';

const names = v.pipe(
  v.string(),
  v.transform((text) => text.split('|')),
);
/** `scripts/setup/pictureThings.ts` cuts the file. */
const fileSchema = v.object({
  things: v.array(
    v.object({
      id: v.string(),
      /** Where it is at home; without it, anywhere. */
      on: v.optional(v.picklist(['night', 'sky', 'sea', 'meadow'])),
      /** The usual one first. */
      names: v.object({ en: names, fr: names, de: names, it: names, es: names, pt: names }),
      /** Drawn in 32 × 32 units. */
      figure: v.string(),
    }),
  ),
});

/** Something that an example picture can show. */
export type Thing = v.InferOutput<typeof fileSchema>['things'][number];
export type Ground = 'night' | 'snow' | 'sea' | 'meadow';

export interface Found {
  /** In the order in which the words name them. */
  things: readonly Thing[];
  /** The one that the words ask for, if they do. */
  ground: Ground | undefined;
}

const MOST_THINGS = 5;

/** These say where a picture plays. */
const GROUNDS: Readonly<Record<Ground, string>> = {
  night: 'night nuit nacht notte noche noite',
  snow: 'snow winter neige hiver schnee neve inverno nieve invierno',
  sea: 'sea ocean beach mer plage meer strand mare spiaggia mar playa praia oceano',
  meadow:
    'meadow grass garden field pre prairie herbe jardin champ wiese gras garten feld prato erba giardino campo prado hierba relva',
};

/** One way to call a thing. */
interface Name {
  thing: Thing;
  /** By what the forms of its words have in common. */
  words: ReadonlyMap<string, string>;
  isUsual: boolean;
  /** How many words its usual name takes: an automobile is a car before an aerial tramway is one. */
  length: number;
}

let all: readonly Thing[] | undefined;
const indexes = new Map<Locale, readonly Name[]>();

/** What some words name, in whichever of our languages they are. */
export function findThings(words: string, locale: Locale): Found {
  const asked = wordsOf(words);
  // Where the words say as much in several, those of the person come first.
  const languages = SUPPORTED_LOCALES.toSorted(
    (one, other) => Number(other === locale) - Number(one === locale),
  );
  let best: Found & { understood: number } = { things: [], ground: undefined, understood: 0 };
  for (const language of languages) {
    const found = findIn(asked, language);
    const isSomething = found.things.length > 0 || found.ground !== undefined;
    if (isSomething && found.understood > best.understood) best = found;
  }
  const { things, ground } = best;
  return { things, ground };
}

function findIn(words: readonly string[], language: Locale): Found & { understood: number } {
  const telling = words.filter((word) => !isSmallWord(word, language));
  const ground = groundIn(telling);
  const left = new Map(
    telling.flatMap((word) => (groundIn([word]) ? [] : [[stemOf(word, language), word]])),
  );
  const places = [...left.keys()];
  const isLeft = ({ words }: Name) =>
    [...words].every(([stem, word]) => isSameWord(word, left.get(stem)));
  const named = namesIn(language)
    .filter(isLeft)
    // "Christmas tree" says more than "tree".
    .toSorted(
      (one, other) =>
        other.words.size - one.words.size ||
        Number(other.isUsual) - Number(one.isUsual) ||
        one.length - other.length,
    );
  const chosen = new Map<Thing, number>();
  for (const name of named) {
    if (chosen.size === MOST_THINGS) break;
    if (!isLeft(name)) continue;
    const stems = [...name.words.keys()];
    for (const stem of stems) left.delete(stem);
    chosen.set(name.thing, Math.min(...stems.map((stem) => places.indexOf(stem))));
  }
  const things = [...chosen].toSorted(([, one], [, other]) => one - other).map(([thing]) => thing);
  return { things, ground, understood: words.length - left.size };
}

/** The same in another number, as "fly" and "flies". Who is flying is no fly. */
const isSameWord = (one: string, other: string | undefined) =>
  other !== undefined && Math.abs(one.length - other.length) <= 2;

function groundIn(words: readonly string[]): Ground | undefined {
  const isNamed = (ground: Ground) =>
    GROUNDS[ground]
      .split(/\s+/)
      .some((name) =>
        words.some((word) => word === name || (name.length > 4 && word === `${name}s`)),
      );
  return (['night', 'snow', 'sea', 'meadow'] as const).find(isNamed);
}

function namesIn(language: Locale): readonly Name[] {
  const known = indexes.get(language);
  if (known) return known;
  all ??= v.parse(
    fileSchema,
    JSON.parse(readFileSync(new URL('things.json', import.meta.url), 'utf8')),
  ).things;
  const names = all.flatMap((thing) => {
    const length = wordsOf(thing.names[language][0] ?? '').length;
    return thing.names[language].map((name, place) => {
      const words = wordsOf(name).filter((word) => !isSmallWord(word, language));
      const stems = new Map(words.map((word) => [stemOf(word, language), word]));
      return { thing, words: stems, isUsual: place === 0, length };
    });
  });
  const index = names.filter(({ words }) => words.size > 0);
  indexes.set(language, index);
  return index;
}
