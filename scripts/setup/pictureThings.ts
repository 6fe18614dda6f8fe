/**
 * Cuts the figures and names from which the service makes its example pictures into one file. Run it when these packages
 * have something new, and put them back out of `package.json` afterwards:
 *
 *     npx pnpm add --save-dev @iconify-json/fluent-emoji-flat@1.2 cldr-annotations-full@49
 *     node scripts/setup/pictureThings.ts
 */
import { readFileSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { dirname, join } from 'node:path';
import * as v from 'valibot';

const LANGUAGES = ['en', 'fr', 'de', 'it', 'es', 'pt'] as const;
/** Where their things are at home. What somebody calls a tree is one of nature before it is one with candles. */
const GROUPS: Readonly<Record<string, 'meadow' | undefined>> = {
  'Animals & Nature': 'meadow',
  'Travel & Places': 'meadow',
  'Food & Drink': undefined,
  Objects: undefined,
  Activities: undefined,
};
/** Of the groups of people and faces, whom a picture may well show. */
const PEOPLE = new Set(
  `alien artist astronaut baby boy child clown-face cook detective elf fairy family farmer firefighter genie ghost girl
  guard health-worker judge mage man mechanic mermaid merperson mx-claus ninja old-man old-woman person person-biking
  person-bowing person-climbing person-dancing person-playing-handball person-rowing-boat person-running person-surfing
  person-swimming person-walking pilot police-officer prince princess red-heart robot santa-claus scientist singer skier
  skull snowboarder student teacher technologist troll vampire woman woman-dancing zombie`.split(
    /\s+/,
  ),
);
/** Hours of a clock and the like tell one picture from the other by little. */
const LEFT_OUT = /-oclock|-thirty|skin-tone|-moon-face|^globe-showing|^map-of|squared|^(no|non)-/;
const NIGHT = new Set(
  `comet crescent-moon first-quarter-moon full-moon glowing-star last-quarter-moon milky-way moon new-moon ringed-planet
  shooting-star star waning-crescent-moon waxing-crescent-moon`.split(/\s+/),
);
const SKY = new Set(
  `airplane airplane-arrival airplane-departure balloon bat bird butterfly cloud cloud-with-lightning cloud-with-rain
  cloud-with-snow dove eagle flying-saucer helicopter honeybee hot-air-balloon kite parachute rainbow rocket satellite
  small-airplane sun sun-behind-cloud sun-with-face tornado`.split(/\s+/),
);
const SEA = new Set(
  `anchor blowfish canoe coral crab dolphin ferry fish jellyfish lobster mermaid merperson motor-boat octopus oyster
  passenger-ship person-rowing-boat person-surfing person-swimming sailboat seal shark ship shrimp speedboat spiral-shell
  spouting-whale squid tropical-fish turtle whale`.split(/\s+/),
);
/** In letters: figures that are drawn more finely say no more. */
const LONGEST_FIGURE = 3_000;
/** They tell how a thing looks, and not what it is. */
const COLOURS = new Set(
  `black white red green blue yellow orange purple brown pink grey gray noir noire blanc blanche rouge vert verte bleu
  bleue jaune violet violette marron rose gris grise schwarz weiß weiss rot grün blau gelb lila braun rosa grau nero nera
  bianco bianca rosso rossa verde blu azzurro giallo gialla arancione viola marrone grigio grigia negro negra blanco blanca
  rojo roja azul amarillo amarilla naranja morado morada marrón gris preto preta branco branca vermelho vermelha amarelo
  amarela laranja roxo roxa castanho castanha cinzento cinzenta cinza`.split(/\s+/),
);

const load = createRequire(import.meta.url);
const folderOf = (name: string) => dirname(load.resolve(`${name}/package.json`));
const read = <Schema extends v.GenericSchema>(schema: Schema, ...path: string[]) =>
  v.parse(schema, JSON.parse(readFileSync(join(...path), 'utf8')));

const figures = folderOf('@iconify-json/fluent-emoji-flat');
const { icons } = read(
  v.object({ icons: v.record(v.string(), v.object({ body: v.string() })) }),
  figures,
  'icons.json',
);
const letters = read(v.record(v.string(), v.string()), figures, 'chars.json');
const { categories } = read(
  v.object({ categories: v.record(v.string(), v.array(v.string())) }),
  figures,
  'metadata.json',
);

const wordsSchema = v.optional(v.array(v.string()), []);
const annotations = folderOf('cldr-annotations-full');
const named = LANGUAGES.map((language) => {
  const { annotations: file } = read(
    v.object({
      annotations: v.object({
        annotations: v.record(v.string(), v.object({ default: wordsSchema, tts: wordsSchema })),
      }),
    }),
    annotations,
    'annotations',
    language,
    'annotations.json',
  );
  return file.annotations;
});

const letterOf = new Map<string, string>();
for (const [code, name] of Object.entries(letters)) {
  const letter = String.fromCodePoint(...code.split('-').map((part) => parseInt(part, 16)));
  letterOf.set(name, letter.replaceAll('\uFE0F', ''));
}

const homeOf = (id: string, group: string) => {
  if (NIGHT.has(id)) return 'night';
  if (SKY.has(id)) return 'sky';
  if (SEA.has(id)) return 'sea';
  return PEOPLE.has(id) ? 'meadow' : GROUPS[group];
};
const groups = [...new Set([...Object.keys(GROUPS), ...Object.keys(categories)])];
const ids = groups.flatMap((group) =>
  (categories[group] ?? [])
    .filter((name) => (Object.hasOwn(GROUPS, group) ? !LEFT_OUT.test(name) : PEOPLE.has(name)))
    .map((id) => ({ id, on: homeOf(id, group) })),
);
const drawn = ids.flatMap(({ id, on }) => {
  // It is drawn in 32 units, of which nobody sees a thousandth.
  const figure = icons[id]?.body.replace(/(\.\d\d)\d+/g, '$1');
  const letter = letterOf.get(id);
  if (figure === undefined || letter === undefined || figure.length > LONGEST_FIGURE) return [];
  const names = named.map((words) => {
    const { tts = [], default: others = [] } = words[letter] ?? words[`${letter}\uFE0F`] ?? {};
    return [...new Set([...tts, ...others].map((name) => name.toLowerCase()))];
  });
  return names.every((all) => all.length > 0) ? { id, on, figure, names } : [];
});

/** "Tree" is what a thing is called, and "front" only comes to mind with a door. */
const nouns = LANGUAGES.map((language, at) => {
  const isLast = language === 'en' || language === 'de';
  return new Set(drawn.map(({ names }) => names[at]?.[0]?.split(/[\s’'-]+/).at(isLast ? -1 : 0)));
});
const things = drawn.map(({ id, on, figure, names }) => ({
  id,
  on,
  names: Object.fromEntries(
    LANGUAGES.map((language, at) => {
      const [first = '', ...others] = names[at] ?? [];
      const telling = others.filter((name) => !COLOURS.has(name) && nouns[at]?.has(name));
      return [language, [first, ...telling].join('|')];
    }),
  ),
  figure,
}));

const from = [
  'The figures are those of Fluent Emoji (flat), © Microsoft Corporation, MIT License: Permission is hereby granted, free of charge, to any person obtaining a copy of this software and associated documentation files (the "Software"), to deal in the Software without restriction, including without limitation the rights to use, copy, modify, merge, publish, distribute, sublicense, and/or sell copies of the Software, and to permit persons to whom the Software is furnished to do so, subject to the following conditions: The above copyright notice and this permission notice shall be included in all copies or substantial portions of the Software. THE SOFTWARE IS PROVIDED "AS IS", WITHOUT WARRANTY OF ANY KIND, EXPRESS OR IMPLIED, INCLUDING BUT NOT LIMITED TO THE WARRANTIES OF MERCHANTABILITY, FITNESS FOR A PARTICULAR PURPOSE AND NONINFRINGEMENT. IN NO EVENT SHALL THE AUTHORS OR COPYRIGHT HOLDERS BE LIABLE FOR ANY CLAIM, DAMAGES OR OTHER LIABILITY, WHETHER IN AN ACTION OF CONTRACT, TORT OR OTHERWISE, ARISING FROM, OUT OF OR IN CONNECTION WITH THE SOFTWARE OR THE USE OR OTHER DEALINGS IN THE SOFTWARE.',
  `The names are those of the Unicode CLDR: ${readFileSync(join(annotations, 'LICENSE'), 'utf8').replace(/\s+/g, ' ').trim()}`,
];
const file = join(import.meta.dirname, '../../service/graphics/made/examples/things.json');
const rows = things.map((thing) => `    ${JSON.stringify(thing)}`).join(',\n');
writeFileSync(file, `{\n  "from": ${JSON.stringify(from)},\n  "things": [\n${rows}\n  ]\n}\n`);
console.log(`${things.length} things`);
