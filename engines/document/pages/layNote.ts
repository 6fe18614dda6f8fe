import type { LayoutEngine } from '../../text/layoutEngine.ts';
import type { RunRecord } from '../records.ts';
import type { Press } from './laid.ts';
import { setRuns } from './setText.ts';

/** Notes are written smaller than the text. */
const RATIO = 10 / 11;

export interface LaidNote {
  id: string;
  runs: readonly RunRecord[];
  width: number;
  height: number;
  line: number;
  px: number;
}

export function layNote(
  press: Press,
  { id, number, text, family }: { id: string; number: number; text: string; family: string },
  width: number,
): LaidNote {
  const runs = [{ t: String(number), va: 1, ff: family } as const, { t: ` ${text}`, ff: family }];
  const px = press.defaultPx * RATIO;
  const note = { id, runs, width, px, height: 0, line: 0 };
  setNote(press.engine, note, 1);
  const height = press.engine.contentHeight();
  return { ...note, height, line: height / (press.engine.lineCount() || 1) };
}

export function setNote(
  engine: LayoutEngine,
  { runs, width, px }: Pick<LaidNote, 'runs' | 'width' | 'px'>,
  scale: number,
): void {
  setRuns(engine, runs, { defaultPx: px * scale, width: width * scale, scale, line: 1 });
  engine.setNaturalLineHeight(0);
}
