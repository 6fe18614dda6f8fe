import { ByteOffsets } from '@dovrane/engines/text/byteOffsets.ts';
import type { FieldTarget } from '#lib/editors/typing/fieldInput.ts';
import type { CanvasWork } from './canvasWork.svelte.ts';

/** The text in which somebody writes on the canvas, for an input field. */
export function engineText(work: CanvasWork): FieldTarget {
  const read = () => {
    const record = work.engine?.shapeJson(work.written ?? '');
    const [start, end] = work.engine?.editorSelectionRange() ?? [];
    if (record?.kind !== 'text' || start === undefined || end === undefined) return undefined;
    const places = new ByteOffsets(record.text);
    return { text: record.text, anchor: places.toPlace(start), focus: places.toPlace(end) };
  };
  const type = (start: number, end: number, text: string) => {
    const places = new ByteOffsets(read()?.text ?? '');
    work.type({ start, end, text }, [places.toBytes(start), places.toBytes(end)]);
    work.input.follow();
  };
  return {
    read,
    choose({ anchor, focus }) {
      const places = new ByteOffsets(read()?.text ?? '');
      work.engine?.editorSetSelection(places.toBytes(anchor), places.toBytes(focus));
    },
    write: ({ back, ahead, text }, before) => type(before.start - back, before.end + ahead, text),
    enter() {
      const { anchor = 0, focus = 0 } = read() ?? {};
      type(anchor, focus, '\n');
    },
    undo: () => work.board.undo(),
    redo: () => work.board.redo(),
    // The field holds all of the text: there is nothing beyond its edges.
    erase() {},
  };
}
