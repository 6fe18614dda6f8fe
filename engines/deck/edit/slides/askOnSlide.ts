import type { InteractiveKind } from '../../../lessons/kinds/blockKinds.ts';
import type { LearningRecord } from '../../read/learningLayer.ts';
import type { SceneShape } from '../../scene.ts';
import { addBlock } from '../learning/blocks.ts';
import type { OpenDeck } from '../openDeck.ts';
import { sceneAt } from '../reading.ts';
import { addTextBox } from '../shapes/addObjects.ts';
import { keyAt } from '../writer.ts';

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
  const key = keyAt(deck, slide);
  if (key === undefined) return '';
  const [width, height] = deck.size;
  const [w, h] = [Math.round(width / 2.4), Math.round(height / 3)];
  const aside = (sceneAt(deck, slide).shapes.length % 6) * Math.round(width / 40);
  const [x, y] = [(width - w) / 2, (height - h) / 2].map((start) => Math.round(start) + aside);
  const shape = addTextBox(deck, key, { x: x ?? 0, y: y ?? 0, w, h });
  return askIn(deck, slide, shape, kind, members);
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
  // One does not hide the other.
  while (others.some((one) => one.x === place.x && one.y === place.y)) {
    place.x += ASIDE;
    place.y += ASIDE;
  }
  return addTextBox(deck, key, place);
}
