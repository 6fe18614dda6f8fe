import { ByteOffsets } from '../../../text/byteOffsets.ts';
import type { DvgShape, Point, TextShape } from '../../scene/shapes.ts';
import type { Numbers } from '../canvasEngine.ts';
import { WritingEngine, type LetterPlaces } from '../writingEngine.ts';

export const [LETTER, LINE] = [10, 20];

/** Each letter is as wide as the others, and lines end only where the text says so. */
const evenLetters: LetterPlaces = {
  caret({ text, x, y }, byte) {
    const before = text.slice(0, new ByteOffsets(text).toPlace(byte)).split('\n');
    const column = before.at(-1)?.length ?? 0;
    return { x: x + column * LETTER, y: y + (before.length - 2) * LINE, w: 0, h: LINE };
  },
  boxes(shape, start, end) {
    const places = new ByteOffsets(shape.text);
    const lines = shape.text.slice(places.toPlace(start), places.toPlace(end)).split('\n');
    let from = start;
    return lines.map((line) => {
      const box = { ...evenLetters.caret(shape, from), w: line.length * LETTER };
      from += new ByteOffsets(line).toBytes(line.length) + 1;
      return box;
    });
  },
  hit({ text, x, y }, point) {
    const lines = text.split('\n');
    const row = Math.max(0, Math.min(lines.length - 1, Math.floor((point.y - y) / LINE) + 1));
    const column = Math.max(0, Math.round((point.x - x) / LETTER));
    const above = lines.slice(0, row).reduce((sum, line) => sum + line.length + 1, 0);
    return new ByteOffsets(text).toBytes(above + Math.min(column, lines[row]?.length ?? 0));
  },
};

/** Texts that are written in without a canvas, for checks of whatever builds on an engine. */
export class MemoryEngine extends WritingEngine {
  readonly shapes = new Map<string, DvgShape>();
  protected readonly letters = evenLetters;

  shapeJson(id: string): DvgShape | null {
    return this.shapes.get(id) ?? null;
  }

  replaceShape(id: string, record: DvgShape): void {
    this.shapes.set(id, record);
  }

  worldToScreen(x: number, y: number): Numbers {
    return [x, y];
  }

  protected change(): void {}

  protected toScene(x: number, y: number): Point {
    return { x, y };
  }
}

/** An engine that writes in a text; "|" stands for the caret, or for both ends of what is chosen. */
export function writingIn(written: string, more: Partial<TextShape> = {}): MemoryEngine {
  const [before = '', chosen = '', ...behind] = written.split('|');
  const text = before + chosen + behind.join('');
  const engine = new MemoryEngine();
  const look = { fill: '#000000', stroke: 'none', strokeWidth: 0, fontFamily: '', fontSize: 16 };
  engine.replaceShape('text', { id: 'text', kind: 'text', x: 0, y: 0, ...look, ...more, text });
  engine.enterEdit('text');
  const places = new ByteOffsets(text);
  const end = before.length + (behind.length > 0 ? chosen.length : 0);
  engine.editorSetSelection(places.toBytes(before.length), places.toBytes(end));
  return engine;
}
