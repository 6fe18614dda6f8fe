/** What a font file says of itself, as far as lines and faces need it. Lengths are in units of its em. */
export interface FontFacts {
  /** Empty when the file does not say. */
  family: string;
  bold: boolean;
  italic: boolean;
  unitsPerEm: number;
  ascent: number;
  /** Below the baseline, as a positive number. */
  descent: number;
  lineGap: number;
  underline: Stroke;
  strike: Stroke;
}

/** A line across text: how far its middle lies above the baseline. */
export interface Stroke {
  at: number;
  thick: number;
}

export function readFontFacts(bytes: Uint8Array): FontFacts {
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  const table = tablesOf(view);
  const [head, hhea, post, os2] = ['head', 'hhea', 'post', 'OS/2'].map(table);
  if (!head || !hhea) throw new Error('This is no font that can be laid out.');
  const unitsPerEm = head.getUint16(18);
  const style = head.getUint16(44);
  const thick = post?.getInt16(10) || unitsPerEm / 20;
  return {
    family: familyIn(table('name')),
    bold: (style & 1) !== 0,
    italic: (style & 2) !== 0,
    unitsPerEm,
    ascent: hhea.getInt16(4),
    descent: -hhea.getInt16(6),
    lineGap: hhea.getInt16(8),
    underline: { at: post?.getInt16(8) || -unitsPerEm / 10, thick },
    strike: { at: os2?.getInt16(28) || unitsPerEm / 4, thick: os2?.getInt16(26) || thick },
  };
}

function tablesOf(view: DataView): (tag: string) => DataView | undefined {
  const tables = new Map<string, DataView>();
  for (let left = view.getUint16(4), at = 12; left > 0; left -= 1, at += 16) {
    const tag = String.fromCharCode(...[0, 1, 2, 3].map((letter) => view.getUint8(at + letter)));
    const start = view.byteOffset + view.getUint32(at + 8);
    tables.set(tag, new DataView(view.buffer, start, view.getUint32(at + 12)));
  }
  return (tag) => tables.get(tag);
}

const FAMILY = 1;
const WINDOWS = 3;

function familyIn(names: DataView | undefined): string {
  if (!names) return '';
  const texts = names.getUint16(4);
  for (let row = names.getUint16(2) - 1; row >= 0; row -= 1) {
    const at = 6 + row * 12;
    if (names.getUint16(at) !== WINDOWS || names.getUint16(at + 6) !== FAMILY) continue;
    const start = names.byteOffset + texts + names.getUint16(at + 10);
    const written = new Uint8Array(names.buffer, start, names.getUint16(at + 8));
    return new TextDecoder('utf-16be').decode(written);
  }
  return '';
}
