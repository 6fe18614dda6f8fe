import type { LayoutEngine } from '../layoutEngine.ts';

/** How a stretch of a sample looks; what is missing is plain. */
export interface SampleRun {
  text: string;
  size?: number;
  bold?: boolean;
  italic?: boolean;
  colour?: string;
  underline?: boolean;
  strike?: boolean;
  highlight?: string;
  raised?: 1 | 2;
  family?: string;
  spacing?: number;
}

export interface SampleSetting {
  size: number;
  width: number;
  lineFactor?: number;
}

/** Hands over runs in the lists that the engine takes. */
export function setRuns(
  engine: LayoutEngine,
  runs: readonly SampleRun[],
  { size, width, lineFactor = 1 }: SampleSetting,
): void {
  const flags = (member: keyof SampleRun) =>
    Uint8Array.from(runs, (run) => Number(run[member] ?? 0));
  engine.setRich(
    runs.map(({ text }) => text),
    Float64Array.from(runs, (run) => run.size ?? 0),
    flags('bold'),
    flags('italic'),
    runs.map(({ colour = '' }) => colour),
    flags('underline'),
    flags('strike'),
    runs.map(({ highlight = '' }) => highlight),
    flags('raised'),
    new Uint8Array(runs.length),
    runs.map(({ family = '' }) => family),
    size,
    width,
    lineFactor,
    Float64Array.from(runs, (run) => run.spacing ?? 0),
    new Uint16Array(runs.length),
  );
}

/** A page with all that text can do to an engine. */
export const MIXED_TEXT: readonly SampleRun[] = [
  { text: 'Text that looks ' },
  { text: 'the same', bold: true, colour: 'b3261e', size: 26 },
  { text: ' everywhere, from office to fjord. ' },
  { text: 'Serifs lean', italic: true, family: 'Times New Roman' },
  { text: ', ' },
  { text: 'lines run under', underline: true },
  { text: ' and ' },
  { text: 'through', strike: true },
  { text: ', ' },
  { text: 'markers glow', highlight: 'yellow' },
  { text: ', and water is H' },
  { text: '2', raised: 2, size: 12 },
  { text: 'O. Čeština, Ελληνικά, Русский, cafe\u0301. ' },
  { text: 'هذا نص عربي مع English في الوسط.' },
  { text: ' 한국어 텍스트도 읽습니다. ', family: 'Calibri' },
  { text: '👩‍👩‍👧 🇨🇭 ❤️ and \uf0b7 ➢ ✓ ☐.\n' },
  { text: 'Bread\t4.50\nCheese\t12.80', spacing: 0.02 },
];

/** The SHA-256 of the page's pixels. Another font file or another way to shape changes it, a browser must not. */
export const MIXED_DIGEST = '3793f37cba66268f2234bd306c529f095b1027a4872a8529491810659d225676';
