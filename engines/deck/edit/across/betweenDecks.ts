import { OfficePackage } from '../../../office/officePackage.ts';
import { boxAround } from '../../draw/places.ts';
import { partOf } from '../../read/names.ts';
import { placeholderOf } from '../../read/placeholders.ts';
import { ROOT } from '../held/heldDeck.ts';
import { mediaBytes } from '../media.ts';
import { blockAt } from '../now/learningNow.ts';
import { blankDeck } from '../new/blankDeck.ts';
import { OpenDeck } from '../openDeck.ts';
import { toPptx } from '../save/storeDeck.ts';
import { copiesOf, putShapes } from '../shapes/copyShapes.ts';
import { deleteShape } from '../shapes/placeShapes.ts';
import { deleteSlide } from '../slides/editSlides.ts';
import { EDIT, keyAt, type DeckWriter } from '../writer.ts';
import { bringPart, bringParts, roadBetween, type Road } from './bringParts.ts';
import { bringSlide } from './bringSlide.ts';
import { takeLook } from './ownLook.ts';

// What is copied goes from deck to deck as a file with one slide, which holds all that it needs. It looks there, and
// wherever it comes to, as it did at home.

/** Answers the bytes of a picture or film that lies beside a deck. */
type Beside = (name: string) => Uint8Array;

/** Some of the shapes of a slide as a file. Places that nobody has filled stay behind. */
export const shapesAsDeck = (
  from: OpenDeck,
  slide: number,
  shapes: readonly number[],
  beside?: Beside,
): Uint8Array =>
  asDeck(from, beside, (road, to, key) => {
    for (let count = to.refresh(key)?.shapes.length ?? 0; count > 0; count -= 1) {
      deleteShape(to, 0, 0);
      to.refresh(key);
    }
    const home = keyAt(from, slide) ?? '';
    const all = from.scene(home)?.shapes;
    const isAsking = (shape: number) => blockAt(from, home, all?.[shape]?.id) !== undefined;
    const filled = shapes.filter((shape) => !all?.[shape]?.awaits || isAsking(shape));
    bringShapes(road, { slide, shapes: filled }, key);
  });

/** A slide as a file, with its notes. */
export const slideAsDeck = (from: OpenDeck, slide: string, beside?: Beside): Uint8Array =>
  asDeck(from, beside, (road, to, key) => {
    if (putSlideOf(road, slide, key) !== '') deleteSlide(to, key);
  });

function asDeck(
  from: OpenDeck,
  beside: Beside = (name) => mediaBytes(from, name),
  fill: (road: Road, to: OpenDeck, key: string) => void,
): Uint8Array {
  const to = new OpenDeck(blankOf(from.size));
  // Not `using`, which some browsers in use can't do yet.
  try {
    const take = (name: string) => void to.outside.set(name, beside(name));
    fill(roadBetween(from, to, { take }), to, keyAt(to, 0) ?? '');
    return toPptx(to, 'en');
  } finally {
    to.free();
  }
}

/** Whoever takes it up knows by its size where on a slide things stood. */
function blankOf([width, height]: OpenDeck['size']): Uint8Array {
  const file = new OfficePackage(blankDeck());
  const size = partOf(file.xml(file.related('officeDocument') ?? ''), 'sldSz');
  size?.set('cx', `${width}`);
  size?.set('cy', `${height}`);
  return file.save();
}

/** Where the pictures and films of the file lie beside the deck by now, by their parts. The others come into the deck. */
type Files = Road['files'];

/** Puts all shapes of such a file onto a slide, where they are seen. Answers their numbers there. */
export function pasteShapesOf(
  from: OpenDeck,
  to: DeckWriter,
  key: string,
  files?: Files,
): number[] {
  const { shapes = [] } = from.scene(keyAt(from, 0) ?? '') ?? {};
  const boxes = shapes.flatMap(({ x, y, w = 0, h = 0 }) =>
    x === undefined || y === undefined ? [] : { x, y, w, h },
  );
  const { x, y, w, h } = boxAround(boxes);
  const by = [into(x, w, to.size[0]), into(y, h, to.size[1])] as const;
  const all = { slide: 0, shapes: [...shapes.keys()], ...(boxes.length > 0 && { by }) };
  return bringShapes(roadBetween(from, to, files && { files }), all, key);
}

/** Puts the slide of such a file behind another one. Answers its key. */
export const pasteSlideOf = (
  from: OpenDeck,
  to: DeckWriter,
  behind: string,
  files?: Files,
): string => putSlideOf(roadBetween(from, to, files && { files }), keyAt(from, 0) ?? '', behind);

const putSlideOf = (road: Road, slide: string, behind: string) =>
  road.to.changes.edit(EDIT, [ROOT], () => bringSlide(road, slide, { behind, keepsLook: true }));

interface Chosen {
  slide: number;
  shapes: readonly number[];
  /** So far aside. */
  by?: readonly [number, number];
}

function bringShapes(road: Road, { slide, shapes, by }: Chosen, key: string): number[] {
  const { from, to } = road;
  const home = keyAt(from, slide) ?? '';
  const context = from.now.contextOf(home);
  if (!context) return [];
  const copies = copiesOf(from, home, shapes, by);
  to.changes.edit(EDIT, [], () => {
    for (const copy of copies) {
      takeLook(copy, { deck: from.deck, context });
      bringParts(copy, road, { deck: from.deck, context });
      // The other slide has its own places for a title and a text.
      for (const one of Array.from(copy.all())) {
        const place = placeholderOf(one);
        place?.parent?.remove(place);
      }
    }
  });
  const bring = (picture: string) => bringPart(road, picture);
  return putShapes(to, key, copies, { deck: from, slide: home, bring });
}

/** How far something goes back that would hardly be seen on a smaller slide. */
const into = (start: number, length: number, room: number) =>
  start + length / 2 > room ? Math.max(0, room - length) - start : 0;
