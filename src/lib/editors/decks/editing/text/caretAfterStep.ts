import type { SceneShape } from '@dovrane/engines/deck/scene.ts';
import type { TextPlace } from './textPlaces.ts';

const textOf = ({ paras = [] }: SceneShape) =>
  Array.from(paras.map((runs) => runs.map(({ t }) => t).join('')).join('\n'));

/** Behind the letters that came with a step back or forth, or where some went; nothing when the text is the same. */
export function caretAfterStep(before: SceneShape, now: SceneShape): TextPlace | undefined {
  const [old, letters] = [textOf(before), textOf(now)];
  const most = Math.min(old.length, letters.length);
  let same = 0;
  while (same < most && old[same] === letters[same]) same += 1;
  if (same === old.length && same === letters.length) return undefined;
  let behind = 0;
  while (behind < most - same && old.at(-1 - behind) === letters.at(-1 - behind)) behind += 1;
  const lines = letters
    .slice(0, letters.length - behind)
    .join('')
    .split('\n');
  return { para: lines.length - 1, byte: new TextEncoder().encode(lines.at(-1)).length };
}
