import { partsOf, inkXml, solid } from './inks.ts';
import { type Paints } from './paints.ts';

// Outlines and shadows as style sheets write them. Lengths are pixels, `unit` says how many EMU one has.

export interface Border {
  width: number;
  dash: string;
  colour: string;
}

const DASHES: Readonly<Record<string, string>> = { dashed: 'dash', dotted: 'sysDot' };

/** "2px solid #ccc"; undefined for none. */
export function readBorder(written: string | undefined): Border | undefined {
  const [, width, style = '', colour = ''] =
    /^(\d*\.?\d+)px\s+(solid|dashed|dotted|double)\s+(.+)$/i.exec(written?.trim() ?? '') ?? [];
  if (width === undefined || Number(width) === 0) return undefined;
  return { width: Number(width), dash: DASHES[style.toLowerCase()] ?? '', colour };
}

export function lineXml(border: Border | undefined, unit: number, paints: Paints): string {
  if (!border) return '<a:ln><a:noFill/></a:ln>';
  const dash = border.dash && `<a:prstDash val="${border.dash}"/>`;
  const width = Math.round(border.width * unit);
  return `<a:ln w="${width}">${solid(paints.ink(border.colour, 'border'))}${dash}</a:ln>`;
}

/** The first shadow that falls outwards: "0 4px 12px rgba(0, 0, 0, 0.3)". */
export function shadowXml(written: string | undefined, unit: number, paints: Paints): string {
  const shadow = partsOf(written ?? '').find((one) => one !== 'none' && !/\binset\b/i.test(one));
  const [lengths = ''] = /^(?:\s*-?\d*\.?\d+(?:px)?(?=\s|$))+/.exec(shadow ?? '') ?? [];
  const [x = 0, y = 0, blur = 0] = lengths.trim().split(/\s+/).map(Number.parseFloat);
  if (!shadow || lengths === '') return '';
  const colour = shadow.slice(lengths.length).trim();
  const ink = paints.ink(colour || 'rgba(0, 0, 0, 0.4)');
  const turn = ((Math.atan2(y, x) * 180) / Math.PI + 360) % 360;
  const [far, soft] = [Math.hypot(x, y), Math.max(0, blur)].map((one) => Math.round(one * unit));
  return `<a:effectLst><a:outerShdw blurRad="${soft}" dist="${far}" dir="${Math.round(turn * 60_000)}" algn="ctr" rotWithShape="0">${inkXml(ink)}</a:outerShdw></a:effectLst>`;
}
