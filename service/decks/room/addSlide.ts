import type { CrdtPresentation } from '@dovrane/engines/deck/crdtPresentation.ts';
import type { SlideScene } from '@dovrane/engines/deck/scene.ts';
import type { Picture } from '../../documents/readyPictures.ts';

interface NewSlide {
  after: number;
  title: string;
  points: readonly string[];
  picture?: string | undefined;
}

/** Adds a slide with a title, points and a picture beside them. */
export function addSlide(
  deck: CrdtPresentation,
  { after, title, points, picture: file }: NewSlide,
  pictures: ReadonlyMap<string, Picture>,
): boolean {
  const picture = file === undefined ? undefined : pictures.get(file);
  const layout =
    picture && points.length > 0 ? 'std-twoObj' : picture ? 'std-titleOnly' : 'std-obj';
  const key = deck.addSlideAfterWithLayout(deck.slideUid(after - 1), layout);
  const slide = deck.slideIndexOf(key);
  if (slide < 0) return false;
  deck.slideJson(slide);
  deck.setShapeText(slide, 0, title);
  if (points.length > 0) deck.setShapeText(slide, 1, points.join('\n'));
  if (!picture) return true;
  const { x, y, w, h, place } = roomFor(deck, slide, points.length > 0);
  const scale = Math.min(w / picture.width, h / picture.height);
  const [width, height] = [picture.width * scale, picture.height * scale];
  const name = `${key.replace('~', '')}.${picture.type}`;
  const [left, top] = [x + (w - width) / 2, y + (h - height) / 2];
  deck.addImage(slide, left, top, width, height, name, picture.bytes);
  // The place that the picture has taken is empty.
  if (place !== undefined) deck.deleteShape(slide, place);
  return true;
}

/** Where the second content stands, or all that is left below the title. */
function roomFor(deck: CrdtPresentation, slide: number, isBeside: boolean) {
  const { shapes }: SlideScene = JSON.parse(deck.slideJson(slide));
  const second = isBeside ? shapes[2] : undefined;
  if (second?.x !== undefined && second.y !== undefined) {
    return { x: second.x, y: second.y, w: second.w ?? 0, h: second.h ?? 0, place: 2 };
  }
  const [width, height] = deck.slideSize();
  const room = { x: 0.1 * width, y: 0.3 * height, w: 0.8 * width, h: 0.6 * height };
  return { ...room, place: undefined };
}
