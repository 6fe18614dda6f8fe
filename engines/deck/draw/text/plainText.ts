import { familyFor } from '../../../fonts/catalogue.ts';
import type { Place, SceneRun, SceneShape } from '../../scene.ts';
import { turned, type DrawingContext } from '../canvas.ts';
import { middleOf } from '../places.ts';
import { storedScale } from './fitText.ts';
import { settingOf } from './setParagraph.ts';
import { textFrame } from './textFrame.ts';

/** A word, or the blanks between two. */
export interface PlainPiece {
  text: string;
  run: SceneRun;
  width: number;
}

/** Breaks runs into lines that are no wider than their room. */
export function plainLines(
  runs: readonly SceneRun[],
  room: number,
  measure: (text: string, run: SceneRun) => number,
): PlainPiece[][] {
  const lines: PlainPiece[][] = [[]];
  let used = 0;
  for (const run of runs) {
    for (const text of run.t.split(/(\v|\s+)/).filter(Boolean)) {
      const width = text === '\v' ? 0 : measure(text, run);
      const isWide = used > 0 && text.trim() !== '' && used + width > room;
      if (text === '\v' || isWide) {
        lines.push([]);
        used = 0;
      }
      if (text === '\v') continue;
      lines.at(-1)?.push({ text, run, width });
      used += width;
    }
  }
  return lines;
}

const LINE = 1.2;

/** The words of a shape in letters of the browser, for a page that could not load the fonts of slides. */
export function drawPlainText(
  context: DrawingContext,
  shape: SceneShape,
  box: Place,
  scale: number,
  isSeen: (para: number) => boolean = () => true,
): void {
  const { area, turn } = textFrame(shape, box, scale);
  const fontOf = ({ b, w = 400, i, f = '' }: SceneRun, size: number) =>
    `${i ? 'italic ' : ''}${b ? 700 : w} ${size}px "${familyFor(f)}", system-ui, sans-serif`;
  const stored = storedScale(shape);
  const paragraphs = (shape.paras ?? []).map((runs, para) => {
    const setting = settingOf(shape, para, area.w, stored, scale);
    const sizeOf = ({ sz }: SceneRun) =>
      sz ? (sz / 100) * 12_700 * scale * stored.frac : setting.fontPx;
    const bullet = shape.bul?.[para];
    const [first] = runs;
    const words = bullet && first ? [{ ...first, t: `${bullet} ` }, ...runs] : runs;
    const lines = plainLines(words, setting.layoutW, (text, run) => {
      context.font = fontOf(run, sizeOf(run));
      return context.measureText(text).width;
    });
    const step = setting.linePx || setting.fontPx * LINE * setting.lineMult;
    return { lines, step, sizeOf, left: setting.marlEmu * scale, align: shape.pa?.[para] ?? 0 };
  });
  const high = paragraphs.reduce((sum, { lines, step }) => sum + lines.length * step, 0);
  const anchor = { top: 0, middle: 0.5, bottom: 1 }[shape.anchor ?? 'top'];
  let y = area.y + Math.max(0, area.h - high) * anchor;
  context.save();
  turned(context, turn, middleOf(box));
  context.textBaseline = 'alphabetic';
  context.textAlign = 'left';
  for (const [para, { lines, step, sizeOf, left, align }] of paragraphs.entries()) {
    for (const line of lines) {
      const free = area.w - left - line.reduce((sum, { width }) => sum + width, 0);
      let x = area.x + left + (align === 1 ? free / 2 : align === 2 ? free : 0);
      y += step;
      if (!isSeen(para)) continue;
      for (const { text, run, width } of line) {
        context.font = fontOf(run, sizeOf(run));
        context.fillStyle = `#${run.c ?? '000000'}`;
        context.fillText(text, x, y - 0.2 * step);
        x += width;
      }
    }
  }
  context.restore();
}
