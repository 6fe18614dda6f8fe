import type { Exclusion } from '../../text/fillLines.ts';
import type { LayoutEngine } from '../../text/layoutEngine.ts';
import type { RunRecord } from '../records.ts';
import { type ParagraphContent, pixels, sizeOf } from './content.ts';

/** Raised and lowered letters are smaller by so much. */
const SMALL = 0.65;

/** How much narrower than its room a paragraph's text may get. */
const LEAST_WIDTH = 20;

function textWidth({ props }: ParagraphContent, width: number): number {
  return Math.max(
    LEAST_WIDTH,
    width - Math.max(0, pixels(props.indL)) - Math.max(0, pixels(props.indR)),
  );
}

/** What stands before the text of a list, in pixels from the text's left edge. */
export interface Marker {
  x: number;
  runs: readonly RunRecord[];
  /** Where the first line goes on behind it. */
  textFrom: number;
}

export function markerOf(
  engine: LayoutEngine,
  { list, props }: ParagraphContent,
  defaultPx: number,
): Marker | undefined {
  if (!list?.glyph) return undefined;
  const runs = [{ ...list.mark, t: list.glyph }];
  setRuns(engine, runs, { defaultPx, width: Infinity, scale: 1, line: 1 });
  const width = engine.contentWidth();
  const start = pixels(props.indF);
  const x = start - (list.al === 'right' ? width : list.al === 'center' ? width / 2 : 0);
  const end = x + width;
  const blank = list.gap === 'space' ? (defaultPx * SMALL) / 2 : 0;
  if (list.gap !== 'tab') return { x, runs, textFrom: end + blank };
  // The text stands at its edge where the marker ends before it, else at the next tab.
  const stops = props.tabs.map(({ p }) => pixels(p - props.indL));
  const step = pixels(props.tabStep);
  const usual = (Math.floor((end + pixels(props.indL)) / step) + 1) * step - pixels(props.indL);
  const textFrom = end <= 0 ? 0 : (stops.find((stop) => stop > end) ?? usual);
  return { x, runs, textFrom };
}

/** A paragraph in its room, in pixels; all is multiplied by `scale`. */
export interface TextRoom {
  content: ParagraphContent;
  marker: Marker | undefined;
  /** Between the margins, or the sides of a cell. */
  width: number;
  exclusion: Exclusion | undefined;
  scale: number;
  /** The size of letters that name none. */
  defaultPx: number;
}

/** Lays a paragraph into the engine. One without letters is as high as a blank. */
export function setParagraph(engine: LayoutEngine, room: TextRoom): void {
  const { content, marker, width, scale, defaultPx, exclusion } = room;
  const { props, align } = content;
  const isEmpty = content.runs.every(({ t }) => t === '');
  const first = content.runs.find(({ sz }) => sz) ?? content.runs[0];
  const runs = isEmpty ? [{ ...first, t: ' ' }] : content.runs;
  const { line, lineExact, lineLeast } = props;
  setRuns(engine, runs, {
    defaultPx: defaultPx * scale,
    width: textWidth(content, width) * scale,
    scale,
    line: lineExact ? 1 : line,
  });
  const left = pixels(props.indL);
  engine.setTabPx(pixels(props.tabStep) * scale, left * scale);
  if (props.tabs.length > 0) {
    const end = textWidth(content, width);
    engine.setTabStops(
      props.tabs.map(({ a, l, p, of }) => ({
        position: (of === undefined ? pixels(p) - left : end * of) * scale,
        alignment: a,
        leader: l,
      })),
    );
  }
  engine.setAlign(align);
  const hangs = align === 'left' || align === 'justify';
  engine.setFirstIndent((marker ? marker.textFrom : hangs ? pixels(props.indF) : 0) * scale);
  if (exclusion) {
    const { top, bottom, left: inset, right, lineHeight, holeStart, holeEnd } = exclusion;
    const lengths = [top, bottom, inset, right, lineHeight, holeStart, holeEnd] as const;
    const [a, b, c, d, e, f, g] = lengths.map((length) => length * scale);
    engine.setWrapExclusion(a ?? 0, b ?? 0, c ?? 0, d ?? 0, e ?? 0, f ?? 0, g ?? 0);
  }
  engine.setNaturalLineHeight(0);
  if (lineExact) engine.setNaturalLineHeight(pixels(lineExact) * scale);
  else if (lineLeast && engine.naturalLineHeight() < pixels(lineLeast) * scale) {
    engine.setNaturalLineHeight(pixels(lineLeast) * scale);
  }
}

interface RunsRoom {
  defaultPx: number;
  width: number;
  scale: number;
  line: number;
}

/** Hands over runs in the lists that the engine takes. */
export function setRuns(
  engine: LayoutEngine,
  runs: readonly RunRecord[],
  { defaultPx, width, scale, line }: RunsRoom,
): void {
  const flags = (is: (run: RunRecord) => unknown) =>
    Uint8Array.from(runs, (run) => (is(run) ? 1 : 0));
  engine.setRich(
    runs.map(({ t }) => t),
    Float64Array.from(runs, ({ sz, va }) => {
      const size = sz ? sizeOf(sz) * scale : defaultPx;
      return va ? size * SMALL : size;
    }),
    flags(({ b }) => b),
    flags(({ i }) => i),
    runs.map(({ c = '' }) => c),
    flags(({ u }) => u),
    flags(({ s }) => s),
    runs.map(({ hl = '' }) => hl),
    Uint8Array.from(runs, ({ va = 0 }) => va),
    flags(({ ds }) => ds),
    runs.map(({ ff = '' }) => ff),
    defaultPx,
    width,
    line,
    new Float64Array(runs.length),
    new Uint16Array(runs.length),
  );
}
