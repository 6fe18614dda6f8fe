import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';

type Tokens = ReadonlyMap<string, string>;
type Colour = [red: number, green: number, blue: number, alpha: number];

const css = ['theme', 'schemes', 'general']
  .map((name) => readFileSync(new URL(`./${name}.css`, import.meta.url), 'utf8'))
  .join('\n');

/** All that is declared under a heading, wherever the style sheets repeat it. */
function declared(heading: string): [string, string][] {
  return css
    .split(heading)
    .slice(1)
    .flatMap((text) =>
      [...text.slice(0, text.indexOf('}')).matchAll(/(--[\w-]+):\s*([^;]+);/g)].map(
        ([, name = '', value = '']): [string, string] => [name, value],
      ),
    );
}

const ground = declared('@theme static {');
const general = declared(':root,\n.papier,\n.dark {');
const light = [...ground, ...general, ...declared(':root,\n.papier {')];
const dark = [...light, ...declared('@variant scheme-dark {')];
const amber = [...dark, ...declared('[data-phosphore] .dark {')];
const schemes = { light: new Map(light), dark: new Map(dark), amber: new Map(amber) };

function colour(tokens: Tokens, name: string): Colour {
  const value = tokens.get(name) ?? '';
  const reference = /^var\((--[\w-]+)\)$/.exec(value)?.[1];
  if (reference) return colour(tokens, reference);
  const hex = /^#([\da-f]{3,8})$/.exec(value)?.[1];
  if (!hex) throw new Error(`${name} is no colour: "${value}"`);
  const pairs = (hex.length === 3 ? hex.replaceAll(/./g, '$&$&') : hex).match(/../g) ?? [];
  const [red = 0, green = 0, blue = 0, alpha = 255] = pairs.map((pair) => parseInt(pair, 16));
  return [red, green, blue, alpha / 255];
}

function over([r, g, b, a]: Colour, [red, green, blue]: Colour, share = a): Colour {
  const mix = (top: number, below: number) => top * share + below * (1 - share);
  return [mix(r, red), mix(g, green), mix(b, blue), 1];
}

function luminance([red, green, blue]: Colour): number {
  const linear = (channel: number) => {
    const c = channel / 255;
    return c <= 0.04045 ? c / 12.92 : ((c + 0.055) / 1.055) ** 2.4;
  };
  return 0.2126 * linear(red) + 0.7152 * linear(green) + 0.0722 * linear(blue);
}

function ratio(one: Colour, other: Colour): number {
  const [low = 0, high = 0] = [luminance(one), luminance(other)].toSorted((a, b) => a - b);
  return (high + 0.05) / (low + 0.05);
}

const GROUNDS = words('fond surface surface-2 menu volet champ voile voile-menu', '--dv-');
const HUES = words(
  'bleu vert violet rose sarcelle ardoise ambre orange neutre systeme',
  '--dv-hue-',
);
const KINDS = [
  ...words('doc pdf tableur diapos image video audio code archive', '--dv-fichier-'),
  ...words('cours inconnu modele systeme', '--dv-fichier-'),
  ...words('flow presentation calc document html graphic', '--dv-artefact-'),
];
const TEXTS = [
  ...words('texte texte-2 texte-3 lien annot ok-encre', '--dv-'),
  ...words('ok warn danger danger-ink info cognitive', '--'),
  ...words('text-strong text-base text-muted text-soft text-faint', '--'),
  ...words('chaine nombre fonction cle', '--color-code-'),
];
const OUTLINES = [...words('trait-fort champ-bord focus action-bord', '--dv-'), '--danger'];
const FILLS = [
  ['--dv-action-texte', '--dv-action'],
  ['--dv-action-off-texte', '--dv-action-off'],
  ['--dv-marque-texte', '--dv-marque'],
  ['--on-danger', '--danger'],
  ['--color-papier-2', '--danger-fill'],
  ['--accent-fill-ink', '--accent-fill'],
  ['--text-inverse', '--accent'],
  ['--dv-trouve-encre', '--dv-trouve'],
  ['--dv-trouve-encre', '--dv-trouve-courant'],
  ['--dv-texte', '--dv-surligne'],
  ['--dv-texte', '--dv-barre'],
  ['--dv-texte-2', '--dv-barre'],
  ['--dv-texte-3', '--dv-barre'],
  ['--dv-fond', '--dv-texte'],
  ...HUES.map((hue) => ['--dv-fond', hue]),
  ...KINDS.map((kind) => ['--dv-encre-teinte', kind]),
].map(([ink = '', ground = '']) => ({ ink, ground }));

test.each(Object.entries(schemes))('text reads on every ground in the %s scheme', (_, tokens) => {
  const pairs = [...GROUNDS.flatMap((ground) => TEXTS.map((ink) => ({ ink, ground }))), ...FILLS];
  expect(tooWeak(tokens, pairs, 4.5)).toEqual([]);
});

test.each(Object.entries(schemes))('text reads under the pointer in the %s scheme', (_, tokens) => {
  const weak = words('fond surface menu volet', '--dv-').flatMap((ground) => {
    const wash = over(colour(tokens, '--dv-survol'), colour(tokens, ground));
    return words('texte texte-2 texte-3', '--dv-')
      .filter((ink) => ratio(colour(tokens, ink), wash) < 4.5)
      .map((ink) => `${ink} on ${ground}`);
  });
  expect(weak).toEqual([]);
});

test.each(Object.entries(schemes))('outlines stand out in the %s scheme', (_, tokens) => {
  const pairs = GROUNDS.filter((ground) => !ground.includes('voile')).flatMap((ground) =>
    OUTLINES.map((ink) => ({ ink, ground })),
  );
  expect(tooWeak(tokens, pairs, 3)).toEqual([]);
});

test.each(Object.entries(schemes))('a hue reads on its own tint in the %s scheme', (_, tokens) => {
  const weak = ['--dv-fond', '--dv-surface', '--dv-menu'].flatMap((ground) =>
    HUES.filter((hue) => {
      const ink = colour(tokens, hue);
      return ratio(ink, over(ink, colour(tokens, ground), 0.14)) < 4.5;
    }).map((hue) => `${hue} on ${ground}`),
  );
  expect(weak).toEqual([]);
});

function tooWeak(tokens: Tokens, pairs: { ink: string; ground: string }[], least: number) {
  return pairs.flatMap(({ ink, ground }) => {
    const below = colour(tokens, ground);
    const contrast = ratio(over(colour(tokens, ink), below), below);
    return contrast < least ? [`${ink} on ${ground}: ${contrast.toFixed(2)}`] : [];
  });
}

function words(list: string, prefix: string): string[] {
  return list.split(' ').map((word) => prefix + word);
}
