import type { LayoutEngine } from '../../../text/layoutEngine.ts';
import type { Place, SlideScene } from '../../scene.ts';
import { idsOf } from '../shapeEffects.ts';
import { layoutSceneText, type LaidParagraph } from './layoutSceneText.ts';
import { setParagraph } from './setParagraph.ts';

/** Where the text of a shape stands on a canvas, for checks of layouts and designs. */
export interface TextInkReport {
  /** Its place among the shapes of the scene. */
  shape: number;
  name: string;
  /** The room for its text. */
  area: Place;
  blockH: number;
  inkTop: number;
  inkBottom: number;
  inkLeft: number;
  inkRight: number;
  rot: number;
  hidden: boolean;
  /** Its largest letters, in points. */
  pt: number;
  paras: { text: string; align: string; lines: InkLine[] }[];
}

export interface InkLine extends Place {
  words: string[];
  /** One that begins here and goes on in the next line. */
  brokenWord?: string;
}

/** One for each shape that shows text. Lengths are pixels, but for `pt`. */
export function measureTextInk(
  scene: SlideScene,
  width: number,
  height: number,
  scale: number,
  engine: LayoutEngine,
): TextInkReport[] {
  const laid = layoutSceneText(scene, width, height, scale, engine);
  return [...Map.groupBy(laid, ({ shape }) => shape)].flatMap(([shape, paragraphs]) => {
    const full = paragraphs.flatMap((paragraph) => {
      const text = paragraph.runs.map(({ t }) => t).join('');
      const lines = text.trim() === '' ? [] : linesOf(engine, paragraph, text);
      return lines.length > 0 ? [{ text, align: paragraph.align, lines }] : [];
    });
    const lines = full.flatMap((one) => one.lines);
    const [first] = paragraphs;
    const own = scene.shapes[shape];
    if (!own || !first || lines.length === 0) return [];
    const sizes = paragraphs.flatMap(({ runs, fontPx, fontScale }) =>
      runs.map(({ sz }) => (sz ? (sz / 100) * fontScale : fontPx / scale / POINT)),
    );
    return [
      {
        shape,
        name: own.name ?? '',
        area: first.area,
        blockH: first.blockH,
        inkTop: Math.min(...lines.map(({ y }) => y)),
        inkBottom: Math.max(...lines.map(({ y, h }) => y + h)),
        inkLeft: Math.min(...lines.map(({ x }) => x)),
        inkRight: Math.max(...lines.map(({ x, w }) => x + w)),
        rot: own.rot ?? 0,
        hidden: idsOf(own).some((id) => scene.hidden_ids?.includes(id)),
        pt: Math.max(...sizes),
        paras: full,
      },
    ];
  });
}

const POINT = 12_700;

function linesOf(engine: LayoutEngine, paragraph: LaidParagraph, text: string): InkLine[] {
  setParagraph(engine, paragraph);
  const bytes = (part: string) => new TextEncoder().encode(part).length;
  const lines = placesOf(engine, 0, bytes(text)).map((place): InkLine => {
    return { ...place, words: [] };
  });
  for (const { 0: word, index } of text.matchAll(/\S+/g)) {
    const from = bytes(text.slice(0, index));
    const [start, ...others] = placesOf(engine, from, from + bytes(word));
    const line = start && nearest(lines, start);
    line?.words.push(word);
    if (line && others.length > 0 && /^[\p{L}\p{N}\p{M}]+$/u.test(word)) line.brokenWord = word;
  }
  return lines.map((line) => ({ ...line, x: line.x + paragraph.x, y: line.y + paragraph.y }));
}

/** One a line. */
function placesOf(engine: LayoutEngine, from: number, to: number): Place[] {
  const numbers = engine.selectionRects(from, to);
  return Array.from({ length: numbers.length / 4 }, (_, order) => {
    const [x = 0, y = 0, w = 0, h = 0] = numbers.slice(order * 4, order * 4 + 4);
    return { x, y, w, h };
  });
}

function nearest(lines: readonly InkLine[], { y, h }: Place): InkLine | undefined {
  const way = (line: InkLine) => Math.abs(line.y + line.h / 2 - y - h / 2);
  return lines.toSorted((one, other) => way(one) - way(other))[0];
}
