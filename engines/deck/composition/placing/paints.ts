import type { Theme } from '../../../themes/theme.ts';
import type { CompositionColour } from '../objects.ts';
import { readGradient } from './gradients.ts';
import { NO_FILL, partsOf, readInk, solid, type Ink, type Properties } from './inks.ts';

/** Answers for the colours of a design, in the words of office files. */
export interface Paints {
  /** What cannot be read is told, and takes the usual colour: a property such as "text". */
  ink: (written: CompositionColour | undefined, usual?: string) => Ink;
  /** The element that fills a shape of this size; one that fills nothing when nothing is written. */
  fill: (
    written: CompositionColour | undefined,
    size: { w: number; h: number },
    usual?: string,
  ) => string;
}

export function paintsOf(theme: Theme, tell: (warning: string) => void): Paints {
  const properties = propertiesOf(theme);
  const usually = (name: string) =>
    readInk(`var(--dv-old-${name})`, properties) ?? { c: [0, 0, 0], a: 1 };
  const textOf = (written: CompositionColour) =>
    typeof written === 'string' ? written : `var(--dv-${dashed(written.token)})`;
  const ink: Paints['ink'] = (written, usual = 'text') => {
    if (written === undefined) return usually(usual);
    const found = readInk(textOf(written), properties);
    if (!found) tell(`colour "${textOf(written)}" cannot be read: it is that of the design`);
    return found ?? usually(usual);
  };
  return {
    ink,
    fill(written, size, usual = 'primary') {
      if (written === undefined) return NO_FILL;
      const layers = partsOf(textOf(written)).filter((one) => one.includes('gradient('));
      const gradient = readGradient(layers.at(-1) ?? '', size, properties);
      if (layers.length > 1) tell('of several gradients on each other, the last one is there');
      return gradient ?? solid(ink(written, usual));
    },
  };
}

const dashed = (name: string) => name.replaceAll(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`);

/** Where pages call a colour otherwise than themes do. */
const NAMES: Readonly<Record<string, string>> = {
  bg: 'background',
  'primary-dark': 'primaryDark',
  'primary-light': 'primaryLight',
  'text-light': 'textLight',
  'text-inverse': 'textInverse',
};
/** What stands on a card or a question. */
const ON_CARDS: Readonly<Record<string, string>> = {
  accent: 'primary',
  correct: 'success',
  incorrect: 'error',
};

export function propertiesOf({ colors }: Pick<Theme, 'colors'>): Properties {
  const named = new Map(Object.entries(colors));
  return (name) => {
    const [, area = '', own = ''] = /^--dv(i|-old)?-(.*)$/.exec(name) ?? [];
    if (area === 'i' && own === 'surface') return '#ffffff';
    // Bubbles with white letters stand on it, in light designs and dark ones.
    if (own === 'surface-dark') return '#1e293b';
    const colour = (area === 'i' ? ON_CARDS[own] : undefined) ?? NAMES[own] ?? own;
    return named.get(colour);
  };
}
