import { restoreHeadingPrefix } from '@dovrane/engines/graphics/typing/markdownOnType.ts';
import { afterLetter, writeLineEnd } from '@dovrane/engines/graphics/typing/writeByKeys.ts';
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
    work.seeSlash();
    work.input.follow();
  };
  let isComposed = false;
  const replace = () => {
    work.replace(afterLetter);
    work.input.follow();
  };
  const restoreSigns = () => work.replace(restoreHeadingPrefix);
  return {
    read,
    choose({ anchor, focus }) {
      work.clearExtraCarets();
      const places = new ByteOffsets(read()?.text ?? '');
      work.engine?.editorSetSelection(places.toBytes(anchor), places.toBytes(focus));
      // What is typed next goes there, and not in the place of what was chosen before.
      work.input.follow();
    },
    write({ back, ahead, text }, before) {
      if (work.carets.length > 0) {
        const edit = { start: before.start - back, end: before.end + ahead, text };
        work.typeAtCarets(edit, before);
        return work.input.follow();
      }
      const isBackspace = text === '' && back === 1 && ahead === 0 && before.start === before.end;
      if (isBackspace && restoreSigns()) return;
      type(before.start - back, before.end + ahead, text);
      isComposed = work.input.isComposing;
      if (!isComposed && isLetter(text)) replace();
    },
    compose() {
      if (isComposed) replace();
      isComposed = false;
    },
    enter() {
      if (work.slash.visible) return work.commitSlash();
      const now = read();
      if (now && work.carets.length > 0) {
        const chosen = {
          start: Math.min(now.anchor, now.focus),
          end: Math.max(now.anchor, now.focus),
        };
        work.typeAtCarets({ ...chosen, text: '\n' }, chosen);
        return work.input.follow();
      }
      work.replace((engine) => {
        writeLineEnd(engine, () => work.board.commit());
        return true;
      });
      work.input.follow();
    },
    undo: () => work.board.undo(),
    redo: () => work.board.redo(),
    // The field holds all of the text: there is nothing else beyond its edges.
    erase(step) {
      if (step === -1 && restoreSigns()) work.input.follow();
    },
  };
}

/** What is pasted stays as it is. */
const isLetter = (text: string) => [...new Intl.Segmenter().segment(text)].length === 1;
