import type { InteractiveKind } from '../../../lessons/kinds/blockKinds.ts';
import type { LearningRecord } from '../../read/learningLayer.ts';
import type { Place, SceneShape } from '../../scene.ts';
import { addBlock } from '../learning/blocks.ts';
import type { OpenDeck } from '../openDeck.ts';
import { sceneAt } from '../reading.ts';
import { addTextBox } from '../shapes/addObjects.ts';
import { keyAt } from '../writer.ts';
import { freePlace } from './freePlace.ts';

/** Of the slide's height: what is lower, such as the place of a subtitle, is too small for a question. */
const LEAST_HIGH = 0.35;

/** Puts a question into the empty place of a slide, or else below its title. Answers its id; "" without such a slide. */
export function askOnSlide(
  deck: OpenDeck,
  slide: number,
  kind: InteractiveKind,
  members: LearningRecord,
): string {
  const key = keyAt(deck, slide);
  if (key === undefined) return '';
  const { shapes } = sceneAt(deck, slide);
  const least = deck.size[1] * LEAST_HIGH;
  const place = shapes.findIndex(({ awaits, h = 0 }) => awaits === 'text' && h >= least);
  const shape = place < 0 ? boxOn(deck, key, shapes) : place;
  return askIn(deck, slide, shape, kind, members);
}

/** In a box in the middle of the slide; the next ones stand a little aside, so that none hides another. */
export function askInBox(
  deck: OpenDeck,
  slide: number,
  kind: InteractiveKind,
  members: LearningRecord = {},
): string {
  const aside = (sceneAt(deck, slide).shapes.length % 6) * Math.round(deck.size[0] / 40);
  const { x, y, ...size } = middleOf(deck);
  return askAt(deck, slide, { x: x + aside, y: y + aside, ...size }, kind, members);
}

/** Something small, where it covers nothing if the slide has room. */
export function askBeside(
  deck: OpenDeck,
  slide: number,
  kind: InteractiveKind,
  members: LearningRecord,
): string {
  const place = freePlace(deck.size, sceneAt(deck, slide).shapes, middleOf(deck));
  return place ? askAt(deck, slide, place, kind, members) : askInBox(deck, slide, kind, members);
}

function middleOf({ size: [width, height] }: OpenDeck): Place {
  const [w, h] = [Math.round(width / 2.4), Math.round(height / 3)];
  return { x: Math.round((width - w) / 2), y: Math.round((height - h) / 2), w, h };
}

function askAt(
  deck: OpenDeck,
  slide: number,
  place: Place,
  kind: InteractiveKind,
  members: LearningRecord,
): string {
  const key = keyAt(deck, slide);
  return key === undefined ? '' : askIn(deck, slide, addTextBox(deck, key, place), kind, members);
}

function askIn(
  deck: OpenDeck,
  slide: number,
  shape: number,
  kind: InteractiveKind,
  members: LearningRecord,
): string {
  const id = sceneAt(deck, slide).shapes[shape]?.id;
  return id === undefined ? '' : addBlock(deck, `${keyAt(deck, slide)}/${id}`, kind, members);
}

const ASIDE = 190_500;

function boxOn(deck: OpenDeck, key: string, others: readonly SceneShape[]): number {
  const [width, height] = deck.size;
  const [x, y, w, h] = [0.08 * width, 0.28 * height, 0.84 * width, 0.62 * height].map(Math.round);
  const place = { x: x ?? 0, y: y ?? 0, w: w ?? 0, h: h ?? 0 };
  const free = freePlace(deck.size, others, place);
  if (free) return addTextBox(deck, key, free);
  // One does not hide the other.
  while (others.some((one) => one.x === place.x && one.y === place.y)) {
    place.x += ASIDE;
    place.y += ASIDE;
  }
  return addTextBox(deck, key, place);
}
