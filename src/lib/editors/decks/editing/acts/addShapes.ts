import type { CrdtPresentation } from '@dovrane/engines/deck/crdtPresentation.ts';
import type { Place } from '@dovrane/engines/deck/scene.ts';
import type { MediaKind } from '../editorOptions.ts';
import type { EditedDeck } from '../editedDeck.ts';
import { select } from './shapes.ts';

type Box = [x: number, y: number, w: number, h: number];

const onSlide = ({ slides }: EditedDeck, wide: number, high: number): Box =>
  inMiddle(slides.size, slides.size[0] * wide, slides.size[1] * high);

function inMiddle([width, height]: readonly [number, number], w: number, h: number): Box {
  const [x = 0, y = 0, wide = 0, high = 0] = [(width - w) / 2, (height - h) / 2, w, h].map(
    Math.round,
  );
  return [x, y, wide, high];
}

/** Puts a shape into the middle of the slide and chooses it. */
function add(
  editor: EditedDeck,
  box: Box,
  act: (core: CrdtPresentation, slide: number, ...box: Box) => number,
): number {
  const shape = editor.edit((core, slide) => act(core, slide, ...free(editor, box)));
  if (shape >= 0) select(editor, [shape]);
  return shape;
}

const ASIDE = 190_500;

const isNear = (one = Infinity, other: number) => Math.abs(one - other) < ASIDE / 2;

/** Shapes that are added one after the other don't hide each other. */
function free({ scene }: EditedDeck, [x, y, w, h]: Box): Box {
  const isTaken = (place: number) =>
    scene.shapes.some((shape) => isNear(shape.x, x + place) && isNear(shape.y, y + place));
  let aside = 0;
  while (isTaken(aside)) aside += ASIDE;
  return [x + aside, y + aside, w, h];
}

/** In letters of the usual size. The box grows with its text. */
const ONE_LINE = 365_760;

export function addTextBox(editor: EditedDeck): number {
  const { size } = editor.slides;
  const box = inMiddle(size, size[0] * 0.4, ONE_LINE);
  const shape = add(editor, box, (core, ...at) => core.addTextBox(...at));
  if (shape >= 0) editor.writeIn(shape);
  return shape;
}

export function addShape(editor: EditedDeck, form: string, fill: string): number {
  const isLine = /^line$|connector/i.test(form);
  const [width] = editor.slides.size;
  // Circles and squares are round and square.
  const box = inMiddle(editor.slides.size, width / 5, isLine ? 0 : width / 8);
  return add(editor, isLine ? box : squared(form, box), (core, ...at) =>
    core.addShape(...at, form, fill),
  );
}

function squared(form: string, [x, y, w, h]: Box): Box {
  const isWide = /rect|parallelogram|trapezoid|arrow|flowChart|callout/i.test(form);
  return isWide ? [x, y, w, h] : [x + Math.round((w - h) / 2), y, h, h];
}

export const addTable = (editor: EditedDeck, rows: number, columns: number): number =>
  add(editor, onSlide(editor, 0.8, Math.min(0.7, rows * 0.08)), (core, ...at) =>
    core.addTable(...at, rows, columns),
  );

/** A third of the slide each way, unless the caller knows better. */
function pictureBox({ slides }: EditedDeck, width: number, height: number): Box {
  const [wide, high] = slides.size;
  return inMiddle(slides.size, width || wide / 3, height || high / 3);
}

export const addImage = (
  editor: EditedDeck,
  name: string,
  bytes: Uint8Array,
  width: number,
  height: number,
): number =>
  add(editor, pictureBox(editor, width, height), (core, ...at) =>
    core.addImage(...at, name, bytes),
  );

export function addImageRef(
  editor: EditedDeck,
  name: string,
  bytes: Uint8Array,
  width: number,
  height: number,
): number {
  editor.pictures.know(name, bytes);
  return add(editor, pictureBox(editor, width, height), (core, ...at) =>
    core.addImageRef(...at, name),
  );
}

export const addMedia = (
  editor: EditedDeck,
  name: string,
  bytes: Uint8Array,
  kind: MediaKind,
  width: number,
  height: number,
): number =>
  add(editor, pictureBox(editor, width, height), (core, ...at) =>
    core.addMedia(...at, name, bytes, kind),
  );

export const addMediaRef = (
  editor: EditedDeck,
  name: string,
  kind: MediaKind,
  { w, h }: Pick<Place, 'w' | 'h'>,
): number =>
  add(editor, pictureBox(editor, w, h), (core, ...at) => core.addMediaRef(...at, name, kind));
