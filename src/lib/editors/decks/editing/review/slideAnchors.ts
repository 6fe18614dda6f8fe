/*
 * Ties comments to places in a deck and finds those places again after edits. `anchorHere`
 * describes the present choice by the slide's uid, the shape's id and, for letters, two cursors of
 * the shared document written as text. `wordsOf` turns these cursors back into today's runs and
 * letters, which `resolve` measures and `reveal` chooses in the editor. Both fall back from words
 * to the shape and then to the slide; only a missing slide leaves a comment without a place.
 */
import { boxAround } from '@dovrane/engines/deck/draw/places.ts';
import { runText } from '@dovrane/engines/deck/edit/text/editText.ts';
import { cursorAnchor, resolveAnchor } from '@dovrane/engines/deck/edit/together/anchors.ts';
import type { Place, SceneShape } from '@dovrane/engines/deck/scene.ts';
import type { CommentAnchor } from '#lib/bridge/wire/anchors.ts';
import type { AnchorPlace, AnchorResolver } from '#lib/collab/anchorResolver.ts';
import { pixelRatioOf } from '../canvas/fitCanvas.ts';
import { isPlaced } from '../canvas/shapeKinds.ts';
import { boxAroundTurned } from '../canvas/turning.ts';
import type { PresentationEditor } from '../presentationEditor.ts';
import { START } from '../text/caretMoves.ts';
import { chosenBoxes } from '../text/letterPlaces.ts';
import { piecesIn } from '../text/textPlaces.ts';
import type { EditorTranslator } from '../texts/editorTexts.ts';
import { chooseWords } from './chooseWords.ts';
import { rangeOf, textInSight, type Stretch } from './stretches.ts';

type SlideAnchor = Extract<CommentAnchor, { type: 'slide' }>;

const NOWHERE = { x: 0, y: 0, width: 0, height: 0 };
/** The most that comments keep. */
const QUOTE = 2000;

/**
 * What comments on a deck are about: a slide, a shape, or words in one. Where the words or the shape are gone, the comment is
 * about what held them. Places are pixels of the page from the corner of the canvas.
 */
export function slideAnchors(editor: PresentationEditor, t: EditorTranslator): AnchorResolver {
  // An anchor of another type, or none, becomes undefined and is then treated like one whose slide
  // is gone.
  const onSlide = (anchor: CommentAnchor | null) => (anchor?.type === 'slide' ? anchor : undefined);
  const slideOf = (anchor: SlideAnchor) => editor.slideIndexOfUid(anchor.slideId);

  /** In pixels of the canvas; only of the slide in sight. */
  function placeOf(anchor: SlideAnchor): Place {
    const { view, layout } = editor;
    const [{ shapes }, w, h, scale] = view;
    // `wordsOf` looks at the current slide, so `resolve` calls `placeOf` only after it has checked
    // that the anchor's slide is that one.
    const words = wordsOf(editor, anchor);
    const text = textInSight(editor);
    const found = words.flatMap((one) => rangeOf(text, one) ?? []);
    const lines = layout
      ? found.flatMap(({ paragraph, range }) =>
          // What is turned is marked as a whole.
          paragraph.turn === 0 ? chosenBoxes(layout, [paragraph], range) : [],
        )
      : [];
    // Words that run over two lines get one box around both. Without lines, as in turned text, the
    // shape is marked instead.
    if (lines.length > 0) return boxAround(lines);
    // More than one shape can match, as the cells of a table share its id; the box then goes
    // around them all.
    const boxes = shapes
      .filter((shape) => idOf(shape) === anchor.shapeId)
      .filter(isPlaced)
      .map(boxAroundTurned);
    // The slide's `w` and `h` are in canvas pixels already, while boxes of shapes still need the
    // scale: x 100 at scale 2 becomes 200.
    if (boxes.length === 0) return { x: 0, y: 0, w, h };
    const { x, y, ...size } = boxAround(boxes);
    return { x: x * scale, y: y * scale, w: size.w * scale, h: size.h * scale };
  }

  return {
    resolve(anchor): AnchorPlace {
      const own = onSlide(anchor);
      const slide = own ? slideOf(own) : -1;
      if (!own || slide < 0) return { orphan: true };
      if (slide !== editor.current) return { rect: NOWHERE, visible: false };
      const { x, y, w, h } = placeOf(own);
      const ratio = pixelRatioOf(editor.canvas);
      // From canvas pixels to page pixels: with a ratio of 2, x 300 becomes 150.
      const rect = { x: x / ratio, y: y / ratio, width: w / ratio, height: h / ratio };
      return { rect, visible: true };
    },
    reveal(anchor) {
      const own = onSlide(anchor);
      const slide = own ? slideOf(own) : -1;
      if (!own || slide < 0) return;
      // Has to come first: the words are looked up on the current slide, and the scene read below
      // is that of the current slide.
      editor.goto(slide);
      const words = wordsOf(editor, own);
      if (words.length > 0 && chooseWords(editor, slide, words)) return;
      const { shapes } = editor.scene;
      // Reached when there are no words or they cannot be shown. The text is left so that the
      // shape is what is chosen.
      editor.text?.leave();
      // For a table, just its first cell in the scene is chosen; an anchor on the slide alone
      // clears the choice.
      editor.selection.choose(
        own.shapeId === undefined
          ? []
          : shapes
              .flatMap((shape, order) => (idOf(shape) === own.shapeId ? order : []))
              .slice(0, 1),
      );
      editor.render();
      editor.told();
    },
    whereOf(anchor) {
      const own = onSlide(anchor);
      const slide = own ? slideOf(own) : -1;
      return slide < 0 ? undefined : t('pnlSlideN', { n: slide + 1 });
    },
    fromSelection: () => anchorHere(editor),
    describe(anchor) {
      const own = onSlide(anchor);
      if (!own) return t('anchorDeck');
      // The words as they were when the comment was made, even if the slide reads differently now.
      if (own.quote) return t('anchorWords', { words: own.quote.trim() });
      const n = slideOf(own) + 1;
      return own.shapeId === undefined ? t('pnlSlideN', { n }) : t('anchorShape', { n });
    },
  };
}

/**
 * Cells answer with the id of their table, so a comment made in a cell belongs to the table.
 */
const idOf = ({ id, cell }: SceneShape) => String(cell?.table ?? id);

/** What somebody has chosen: words, else a shape, else the slide. */
function anchorHere(editor: PresentationEditor): SlideAnchor | null {
  const { text, core, current, scene, selectedShape = -1, view } = editor;
  const slideId = editor.slideUid();
  if (slideId === '') return null;
  // The shape with the caret goes before the selected one. With neither, index -1 finds nothing
  // and the anchor holds the slide only.
  const shape = scene.shapes[text?.caret?.shape ?? selectedShape];
  const anchor: SlideAnchor = { type: 'slide', slideId, ...(shape && { shapeId: idOf(shape) }) };
  const chosen = text?.selectionRunSegments(...view) ?? [];
  const [first, last] = [chosen[0], chosen.at(-1)];
  if (!first || !last) return anchor;
  // Both ends hold on to chosen letters: what stands around them can go.
  const start = cursorAnchor(core, current, first.run, first.char + 1);
  const end = cursorAnchor(core, current, last.run, last.char + last.len);
  // Without both cursors the comment is still about the shape.
  if (!start || !end) return anchor;
  const quote = text?.selectedText(...view).slice(0, QUOTE) ?? '';
  const occurrence = countBefore(editor, quote);
  return { ...anchor, range: { start: toText(start), end: toText(end), occurrence }, quote };
}

/** How often the shape says the same before. */
function countBefore({ text, view }: PresentationEditor, words: string): number {
  const range = text?.selection();
  if (!text?.caret || !range || words === '') return 0;
  // Paragraphs up to the start of the choice, the last one cut off there, so the chosen words do
  // not count themselves.
  const before = text
    .shapeParas(text.caret.shape, ...view)
    .filter(({ para }) => para <= range.start.para)
    .map((paragraph) => piecesIn([paragraph], { start: START, end: range.start }))
    .map((pieces) => pieces.map((piece) => piece.text).join(''));
  // With the second `wide` of `a wide and wide road` chosen, `a wide and ` splits into two parts,
  // which gives 1.
  return Math.min(before.join('\n').split(words).length - 1, 10_000);
}

/** The words that a comment is about, on the slide as it is now; none when they are gone. */
function wordsOf({ core, current, slides }: PresentationEditor, { range }: SlideAnchor): Stretch[] {
  if (!range || slides.isHeld) return [];
  const [start, end] = [range.start, range.end].map((mark) => {
    const bytes = toBytes(mark);
    return bytes && resolveAnchor(core, current, bytes);
  });
  if (!start || !end) return [];
  // Undoes the `+ 1` of `anchorHere`. For `wide` in `A wide path` the cursors stand at 3 and 6, so
  // the stretch starts at 2 and has length 4.
  const from = start.char - 1;
  if (start.run === end.run) return [{ run: start.run, start: from, len: end.char - from }];
  // `Array.from` counts whole code points, so an emoji outside the basic plane counts as one
  // letter, not two. Runs between the first and the last are not listed; `chooseWords` needs only
  // the two ends.
  const rest = Array.from(runText(core, current, start.run)).length - from;
  return [
    { run: start.run, start: from, len: rest },
    { run: end.run, start: 0, len: end.char },
  ];
}

/**
 * One character for each byte, since `btoa` refuses characters above 255.
 */
const toText = (bytes: Uint8Array) => btoa(String.fromCharCode(...bytes));

/** Nothing for what another program has written. */
function toBytes(text: string): Uint8Array | undefined {
  // `atob` throws on text that is not base64; `wordsOf` then finds no words and the comment falls
  // back to its shape.
  try {
    return Uint8Array.from(atob(text), (letter) => letter.charCodeAt(0));
  } catch {
    return undefined;
  }
}
