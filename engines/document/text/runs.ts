import { isDark } from '../../office/colours.ts';
import { MATH } from '../../office/names.ts';
import type { Look } from '../formats/formats.ts';
import type { TextFormat } from '../formats/textFormat.ts';
import type { RunRecord } from '../records.ts';
import type { Stretch } from './readParagraph.ts';

/** Stretches that look alike and lead to the same place become one run. */
export function runsOf(
  stretches: readonly Stretch[],
  formatOf: (number: number) => TextFormat,
  linkOf: (stretch: Stretch) => string,
  ground: string,
): RunRecord[] {
  const runs: { text: string; format: TextFormat; href: string; eq: boolean }[] = [];
  for (const stretch of stretches) {
    const format = formatOf(Math.max(0, stretch.piece.look));
    const href = linkOf(stretch);
    const eq = stretch.piece.thing?.namespace === MATH;
    const last = runs.at(-1);
    if (last?.format === format && last.href === href && last.eq === eq) last.text += stretch.text;
    else runs.push({ text: stretch.text, format, href, eq });
  }
  return runs.flatMap(({ text, format, href, eq }) => {
    const run = runRecord(text, format, ground);
    if (eq) run.eq = true;
    if (href !== '') run.href = href;
    return withCapitals(run, format);
  });
}

export function runRecord(t: string, format: TextFormat, ground: Look['ground']): RunRecord {
  const { bold, italic, underline, strike, doubleStrike, raised, highlight, shade } = format;
  const { isOther, colour, otherSize, otherFamily } = format;
  const run: RunRecord = {
    t,
    b: bold === true,
    i: italic === true,
    sz: (isOther ? otherSize : undefined) ?? format.size ?? 0,
    c: colour || (isDark(shade || ground) ? 'ffffff' : '000000'),
    ff: (isOther ? otherFamily : undefined) ?? format.family ?? '',
  };
  if (underline) run.u = true;
  if (strike) run.s = true;
  if (doubleStrike) run.ds = true;
  if (raised) run.va = raised;
  if (highlight) run.hl = highlight;
  else if (shade) run.hl = `#${shade}`;
  return run;
}

const SMALL = 0.8;

function withCapitals(run: RunRecord, { caps, smallCaps }: TextFormat): RunRecord[] {
  if (caps) return [{ ...run, t: capitals(run.t) }];
  if (!smallCaps) return [run];
  return run.t.split(/(\p{Ll}+)/u).flatMap((t, order) => {
    if (t === '') return [];
    return order % 2 === 0
      ? [{ ...run, t }]
      : [{ ...run, t: capitals(t), sz: Math.round((run.sz ?? 0) * SMALL) }];
  });
}

/** Letters whose capital takes another number of bytes stay, so that places in the text hold for the runs too. */
const capitals = (text: string) =>
  text.replaceAll(/\p{Ll}/gu, (letter) => {
    const capital = letter.toUpperCase();
    return bytesOf(capital) === bytesOf(letter) ? capital : letter;
  });

const encoder = new TextEncoder();
const bytesOf = (text: string) => encoder.encode(text).length;
