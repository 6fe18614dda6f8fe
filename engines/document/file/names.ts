import type { XmlElement } from '../../office/xmlNodes.ts';

export const W = 'http://schemas.openxmlformats.org/wordprocessingml/2006/main';
export const W14 = 'http://schemas.microsoft.com/office/word/2010/wordml';
export const W15 = 'http://schemas.microsoft.com/office/word/2012/wordml';
/** Of our own; other programs ignore it. */
export const OWN = 'urn:dovrane:document';

export const WPS = 'http://schemas.microsoft.com/office/word/2010/wordprocessingShape';
/** The older way to write drawings. */
export const VML = 'urn:schemas-microsoft-com:vml';

export const childOf = (node: XmlElement | undefined, name: string) => node?.child(W, name);

export const attribute = (node: XmlElement | undefined, name: string) => node?.get(name, W);

/** Most properties are an element with one value: `<w:jc w:val="center"/>`. */
export const valueOf = (node: XmlElement | undefined, name: string) =>
  attribute(childOf(node, name), 'val');

/** Properties that are on or off, and on when they say neither; undefined when they are missing. */
export function flagOf(node: XmlElement | undefined, name: string): boolean | undefined {
  const found = childOf(node, name);
  return found && isOn(attribute(found, 'val') ?? 'on');
}

export const isOn = (value: string | undefined) =>
  value === 'on' || value === '1' || value === 'true';

const TWIPS: Readonly<Record<string, number>> = {
  pt: 20,
  pc: 240,
  pi: 240,
  in: 1440,
  cm: 1440 / 2.54,
  mm: 144 / 2.54,
};

/** No program makes pages larger than 22 inches, and nothing on them is. */
const LONGEST = 31_680;
const within = (length: number, most: number) =>
  Math.max(-most, Math.min(Math.round(length), most));

/** Lengths are twips without a unit, 20 to the point; some files write “2.5cm”. */
export function twipsOf(length: string | undefined): number | undefined {
  const [, digits, unit = ''] = /^\s*(-?[\d.]+)([a-z]*)\s*$/.exec(length ?? '') ?? [];
  const number = Number(digits) * (TWIPS[unit] ?? 1);
  return digits === undefined || Number.isNaN(number) ? undefined : within(number, LONGEST);
}

export function wholeNumber(text: string | undefined): number | undefined {
  const number = Number.parseInt(text ?? '', 10);
  return Number.isNaN(number) ? undefined : number;
}

export const TWIPS_TO_PIXEL = 15;
export const EMU_TO_PIXEL = 9525;

/** The lengths of drawings. */
export const pixelsOf = (emu: string | undefined) =>
  within(Number(emu ?? 0) / EMU_TO_PIXEL || 0, LONGEST / TWIPS_TO_PIXEL);
