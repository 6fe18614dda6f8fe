import type { InteractiveKind } from '@dovrane/engines/lessons/kinds/blockKinds.ts';
import type { LearningRecord } from '@dovrane/engines/deck/read/learningLayer.ts';
import { sceneAt } from '@dovrane/engines/deck/edit/reading.ts';
import type { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import { addTextBox } from '@dovrane/engines/deck/edit/shapes/addObjects.ts';
import { keyAt } from '@dovrane/engines/deck/edit/writer.ts';
import { addBlock } from '@dovrane/engines/deck/edit/learning/blocks.ts';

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
  const place = shapes.findIndex(({ awaits }) => awaits === 'text');
  const shape = place < 0 ? boxOn(deck, key) : place;
  const id = sceneAt(deck, slide).shapes[shape]?.id;
  return id === undefined ? '' : addBlock(deck, `${key}/${id}`, kind, members);
}

function boxOn(deck: OpenDeck, key: string): number {
  const [width, height] = deck.size;
  const [x, y, w, h] = [0.08 * width, 0.28 * height, 0.84 * width, 0.62 * height].map(Math.round);
  return addTextBox(deck, key, { x: x ?? 0, y: y ?? 0, w: w ?? 0, h: h ?? 0 });
}
