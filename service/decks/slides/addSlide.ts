import type { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import { sceneAt } from '@dovrane/engines/deck/edit/reading.ts';
import { addHeldPicture } from '@dovrane/engines/deck/edit/shapes/addObjects.ts';
import { deleteShape } from '@dovrane/engines/deck/edit/shapes/placeShapes.ts';
import { addSlide as putSlide } from '@dovrane/engines/deck/edit/slides/editSlides.ts';
import { writeShape } from '@dovrane/engines/deck/edit/text/editText.ts';
import { keyAt } from '@dovrane/engines/deck/edit/writer.ts';
import type { Picture } from '../../documents/readyPictures.ts';

interface NewSlide {
  after: number;
  title: string;
  points: readonly string[];
  picture?: string | undefined;
}

/** Adds a slide with a title, points and a picture beside them. */
export function addSlide(
  deck: OpenDeck,
  { after, title, points, picture: file }: NewSlide,
  pictures: ReadonlyMap<string, Picture>,
): boolean {
  const picture = file === undefined ? undefined : pictures.get(file);
  const layout =
    picture && points.length > 0 ? 'std-twoObj' : picture ? 'std-titleOnly' : 'std-obj';
  const key = putSlide(deck, keyAt(deck, after - 1) ?? '', layout);
  const slide = deck.now.indexOf(key);
  if (slide < 0) return false;
  deck.scene(key);
  writeShape(deck, slide, 0, title);
  if (points.length > 0) writeShape(deck, slide, 1, points.join('\n'));
  if (!picture) return true;
  const { x, y, w, h, taken } = roomFor(deck, slide, points.length > 0);
  const scale = Math.min(w / picture.width, h / picture.height);
  const [width, height] = [picture.width * scale, picture.height * scale];
  const name = `${key.replace('~', '')}.${picture.type}`;
  const [left, top] = [x + (w - width) / 2, y + (h - height) / 2];
  const place = { x: left, y: top, w: width, h: height };
  addHeldPicture(deck, key, place, { name, bytes: picture.bytes });
  // The place that the picture has taken is empty.
  if (taken !== undefined) deleteShape(deck, slide, taken);
  return true;
}

/** Where the second content stands, or all that is left below the title. */
function roomFor(deck: OpenDeck, slide: number, isBeside: boolean) {
  const { shapes } = sceneAt(deck, slide);
  const second = isBeside ? shapes[2] : undefined;
  if (second?.x !== undefined && second.y !== undefined) {
    return { x: second.x, y: second.y, w: second.w ?? 0, h: second.h ?? 0, taken: 2 };
  }
  const [width, height] = deck.size;
  const room = { x: 0.1 * width, y: 0.3 * height, w: 0.8 * width, h: 0.6 * height };
  return { ...room, taken: undefined };
}
