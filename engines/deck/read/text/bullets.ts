import type { XmlElement } from '../../../office/xmlNodes.ts';
import { readableSigns } from '../../../text/symbolFonts.ts';
import type { ListKind } from '../../scene.ts';
import { digitsOf } from '../colours.ts';
import type { SlideContext } from '../context.ts';
import { numberOf } from '../names.ts';
import { autoNumber } from './autoNumber.ts';
import { childOf } from './textSources.ts';

export interface Bullet {
  kind: ListKind;
  sign: string;
  /** "" for that of the text. */
  colour: string;
}

interface Count {
  form: string;
  first: number;
  last: number;
}

/** Gives each paragraph of a text its sign, and counts those with numbers. */
export function bulletsOf(context: SlideContext) {
  /** By level. A number goes on behind deeper levels, and begins again behind anything else. */
  const counts: (Count | undefined)[] = [];

  return (from: readonly XmlElement[], level: number, empty: boolean): Bullet => {
    const said = childOf(from, 'buNone', 'buChar', 'buAutoNum', 'buBlip');
    const tint = childOf(from, 'buClr', 'buClrTx');
    const own = tint?.local === 'buClr' ? context.colour(tint) : undefined;
    const colour = own ? digitsOf(own.c) : '';
    const numbered = said?.local === 'buAutoNum';
    const kind = !said || said.local === 'buNone' ? 0 : numbered ? 2 : 1;
    // An empty paragraph shows no sign, and the number behind it goes on.
    if (empty) return { kind, sign: '', colour };
    counts.length = Math.min(counts.length, level + 1);
    if (numbered) return { kind, sign: next(counts, level, said), colour };
    counts[level] = undefined;
    return { kind, sign: said ? signOf(said, from) : '', colour };
  };
}

function next(counts: (Count | undefined)[], level: number, said: XmlElement): string {
  const form = said.get('type') ?? 'arabicPeriod';
  const first = numberOf(said.get('startAt')) ?? 1;
  const before = counts[level];
  const goesOn = before?.form === form && before.first === first;
  const last = goesOn ? before.last + 1 : first;
  counts[level] = { form, first, last };
  return autoNumber(last, form);
}

function signOf(said: XmlElement, from: readonly XmlElement[]): string {
  if (said.local === 'buNone') return '';
  // Pictures in place of a sign are small ornaments.
  if (said.local === 'buBlip') return '•';
  const font = childOf(from, 'buFont', 'buFontTx');
  return readableSigns(said.get('char') ?? '•', font?.get('typeface') ?? '');
}
