/*
 * Lets an input field read and change the text around the caret. Places in the deck are a
 * paragraph and a byte, those in the field are string units over lines joined by a break, so
 * reading goes through `unitsAt` and choosing through `placeAt`. Writing first chooses what is to
 * be replaced, then replaces it.
 */
import type { LaidParagraph } from '@dovrane/engines/deck/draw/text/layoutSceneText.ts';
import type { FieldTarget } from '#lib/editors/typing/fieldInput.ts';
import type { PresentationEditor } from '../presentationEditor.ts';
import { START } from './caretMoves.ts';
import { pointsOf, type TextPlace } from './textPlaces.ts';

/** The text of the shape that holds the caret, for an input field: its paragraphs are lines there. */
export function slideText(editorNow: () => PresentationEditor): FieldTarget {
  const own = () => {
    const { text, view } = editorNow();
    return text?.caret ? text.shapeParas(text.caret.shape, ...view) : [];
  };

  function choose(anchor: number, focus: number): void {
    const paragraphs = own();
    const { text } = editorNow();
    text?.moveTo(placeAt(paragraphs, anchor));
    // Equal ends leave no anchor, as the first move has cleared it.
    if (focus !== anchor) text?.moveTo(placeAt(paragraphs, focus), true);
  }

  function write(written: string): void {
    const editor = editorNow();
    const { text, core, current, view } = editor;
    core.history.step(written !== '\n');
    if (text?.replaceSelected(core, current, ...view, written) !== 'edited') return;
    editor.changed(view[0].shapes);
  }

  return {
    read() {
      const { caret, anchor } = editorNow().text ?? {};
      const paragraphs = own();
      // One unit replaces one unit, so offsets in the field still fit the paragraph.
      const lines = paragraphs.map((paragraph) => pointsOf(paragraph).text.replaceAll('\v', '\n'));
      const focus = caret ? unitsAt(paragraphs, caret) : 0;
      return {
        text: lines.join('\n'),
        anchor: anchor ? unitsAt(paragraphs, anchor) : focus,
        focus,
      };
    },
    choose({ anchor, focus }) {
      editorNow().liftPen();
      choose(anchor, focus);
      editorNow().render();
      editorNow().told();
    },
    write({ back, ahead, text }, before) {
      // The range grows by what the field deletes on either side: 5 to 5 with `back` 1 replaces 4
      // to 5.
      choose(before.start - back, before.end + ahead);
      write(text);
    },
    enter: () => write('\n'),
    undo: () => void editorNow().undo(),
    redo: () => void editorNow().redo(),
    // The field holds all of the text: there is nothing beyond its edges.
    erase() {},
  };
}

/** Counted in units of strings, with one between two paragraphs. */
function unitsAt(paragraphs: readonly LaidParagraph[], { para, byte }: TextPlace): number {
  // With "ab" and "cd", the start of the second paragraph is 2 + 1 = 3.
  let units = 0;
  for (const paragraph of paragraphs) {
    const points = pointsOf(paragraph);
    if (paragraph.para === para) return units + points.toUnits(points.fromBytes(byte));
    units += points.text.length + 1;
  }
  return units;
}

function placeAt(paragraphs: readonly LaidParagraph[], units: number): TextPlace {
  let left = units;
  for (const paragraph of paragraphs) {
    const points = pointsOf(paragraph);
    const { para } = paragraph;
    // The end of a paragraph still belongs to it: with "ab" and "cd", 2 is behind "b" and 3 before
    // "c".
    if (left <= points.text.length) return { para, byte: points.toBytes(points.fromUnits(left)) };
    left -= points.text.length + 1;
  }
  return START;
}
