import { middleOf } from '@dovrane/engines/deck/draw/places.ts';
import type { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import {
  addFilm,
  addForm,
  addHeldFilm,
  addHeldPicture,
  addPicture,
  addTable as putTable,
  addTextBox as putTextBox,
} from '@dovrane/engines/deck/edit/shapes/addObjects.ts';
import { wholePlace } from '@dovrane/engines/deck/edit/shapes/frames.ts';
import { deleteShape } from '@dovrane/engines/deck/edit/shapes/placeShapes.ts';
import { keyAt } from '@dovrane/engines/deck/edit/writer.ts';
import type { Place, SceneShape } from '@dovrane/engines/deck/scene.ts';
import { isPlaced } from '../canvas/shapeKinds.ts';
import { shapesUnder } from '../canvas/shapesUnder.ts';
import type { Point } from '../canvas/turning.ts';
import type { MediaKind } from '../editorOptions.ts';
import type { EditedDeck } from '../editedDeck.ts';
import { select } from './shapes.ts';

const onSlide = ({ slides }: EditedDeck, wide: number, high: number): Place =>
  inMiddle(slides.size, slides.size[0] * wide, slides.size[1] * high);

const inMiddle = (
  [width, height]: readonly [width: number, height: number],
  w: number,
  h: number,
): Place => wholePlace({ x: (width - w) / 2, y: (height - h) / 2, w, h });

type Adding = (core: OpenDeck, key: string | undefined, place: Place) => number;

/** Puts a shape into the middle of the slide and chooses it. */
function add(editor: EditedDeck, box: Place, act: Adding): number {
  const shape = editor.edit((core, slide) => act(core, keyAt(core, slide), free(editor, box)));
  if (shape >= 0) select(editor, [shape]);
  return shape;
}

const ASIDE = 190_500;

const isNear = (one = Infinity, other: number) => Math.abs(one - other) < ASIDE / 2;

/** Shapes that are added one after the other don't hide each other. */
function free({ scene }: EditedDeck, { x, y, w, h }: Place): Place {
  const isTaken = (place: number) =>
    scene.shapes.some((shape) => isNear(shape.x, x + place) && isNear(shape.y, y + place));
  let aside = 0;
  while (isTaken(aside)) aside += ASIDE;
  return { x: x + aside, y: y + aside, w, h };
}

/** In letters of the usual size. The box grows with its text. */
const ONE_LINE = 365_760;

export function addTextBox(editor: EditedDeck): number {
  const { size } = editor.slides;
  const box = inMiddle(size, size[0] * 0.4, ONE_LINE);
  const shape = add(editor, box, putTextBox);
  if (shape >= 0) editor.writeIn(shape);
  return shape;
}

export function addShape(editor: EditedDeck, form: string, fill: string): number {
  const isLine = /^line$|connector/i.test(form);
  const [width] = editor.slides.size;
  // Circles and squares are round and square.
  const box = inMiddle(editor.slides.size, width / 5, isLine ? 0 : width / 8);
  return add(editor, isLine ? box : squared(form, box), (core, key, place) =>
    addForm(core, key, place, { form, fill }),
  );
}

function squared(form: string, { x, y, w, h }: Place): Place {
  const isWide = /rect|parallelogram|trapezoid|arrow|flowChart|callout/i.test(form);
  return isWide ? { x, y, w, h } : { x: x + Math.round((w - h) / 2), y, w: h, h };
}

export const addTable = (editor: EditedDeck, rows: number, columns: number): number =>
  add(editor, onSlide(editor, 0.8, Math.min(0.7, rows * 0.08)), (core, key, place) =>
    putTable(core, key, place, { rows, columns }),
  );

/** Where a picture comes; a length of 0 means a third of the slide. */
export interface PicturePlace {
  w: number;
  h: number;
  /** Its middle, as far as the picture then lies on the slide; without one, that of the slide. */
  middle?: Point | undefined;
}

function pictureBox({ slides }: EditedDeck, { w, h, middle }: PicturePlace): Place {
  const [width, height] = slides.size;
  const box = inMiddle(slides.size, w || width / 3, h || height / 3);
  if (!middle) return box;
  const within = (at: number, length: number, room: number) =>
    Math.round(Math.max(0, Math.min(at - length / 2, room - length)));
  return {
    ...box,
    x: within(middle[0], box.w, width),
    y: within(middle[1], box.h, height),
  };
}

/** Into the empty place that the layout has for it, if there is one. */
function addToPlace(editor: EditedDeck, place: PicturePlace, act: Adding): number {
  const { shapes } = editor.scene;
  const waiting = emptyPlace(editor, place.middle);
  const room = shapes[waiting];
  if (!isPlaced(room)) return add(editor, pictureBox(editor, place), act);
  const scale = Math.min(room.w / (place.w || room.w), room.h / (place.h || room.h));
  const [w, h] = [(place.w || room.w) * scale, (place.h || room.h) * scale];
  const [x, y] = middleOf(room);
  const shape = editor.edit((core, slide) => {
    const added = act(core, keyAt(core, slide), { x: x - w / 2, y: y - h / 2, w, h });
    // All that stood above it moves up.
    return added >= 0 && deleteShape(core, slide, waiting) ? added - 1 : added;
  });
  if (shape >= 0) select(editor, [shape]);
  return shape;
}

/** The one that is chosen or lies at the point, else the first. */
function emptyPlace({ scene, selectedShape }: EditedDeck, point: Point | undefined): number {
  const isEmpty = (shape: SceneShape | undefined) => shape?.awaits === 'picture';
  if (!point && isEmpty(scene.shapes[selectedShape ?? -1])) return selectedShape ?? -1;
  return scene.shapes.findIndex(
    (shape) => isEmpty(shape) && (!point || shapesUnder({ shapes: [shape] }, point, 0).length > 0),
  );
}

export const addImage = (
  editor: EditedDeck,
  name: string,
  bytes: Uint8Array,
  place: PicturePlace,
): number =>
  addToPlace(editor, place, (core, key, at) => addHeldPicture(core, key, at, { name, bytes }));

export function addImageRef(
  editor: EditedDeck,
  name: string,
  bytes: Uint8Array,
  place: PicturePlace,
): number {
  editor.pictures.know(name, bytes);
  return addToPlace(editor, place, (core, key, at) => addPicture(core, key, at, name));
}

export const addMedia = (
  editor: EditedDeck,
  name: string,
  bytes: Uint8Array,
  kind: MediaKind,
  place: PicturePlace,
): number =>
  add(editor, pictureBox(editor, place), (core, key, at) =>
    addHeldFilm(core, key, at, { name, bytes, kind }),
  );

export const addMediaRef = (
  editor: EditedDeck,
  name: string,
  kind: MediaKind,
  place: PicturePlace,
): number =>
  add(editor, pictureBox(editor, place), (core, key, at) => addFilm(core, key, at, { name, kind }));
