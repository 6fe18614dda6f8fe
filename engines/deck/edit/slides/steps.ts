import type { AnimationStep } from '../../scene.ts';
import { stepsOf } from '../held/heldDeck.ts';
import { STEP, stepsNow, type StepNow } from '../now/stepsNow.ts';
import { EDIT, newName, type DeckWriter } from '../writer.ts';

/** The steps of a slide as scenes number them. */
function stepsAt({ now, changes }: DeckWriter, key: string): StepNow[] {
  const [slide, file] = [now.root(key), now.fileRoot(key)];
  const listed = stepsOf(key);
  // They count from the first change on.
  if (!changes.isFilled(listed)) changes.edit(EDIT, [listed], () => {});
  const kids = changes.kids(listed) ?? [];
  return slide && file ? stepsNow(slide, file, { text: [], set: {}, kids }) : [];
}

export function addStep(writer: DeckWriter, key: string | undefined, step: AnimationStep): number {
  if (key === undefined) return -1;
  const { changes } = writer;
  const node = newName(key);
  const last = stepsAt(writer, key).at(-1)?.node;
  changes.edit(EDIT, [stepsOf(key)], () => {
    changes.set(node, STEP, JSON.stringify(step));
    changes.place(node, stepsOf(key), last);
  });
  return stepsAt(writer, key).findIndex((one) => one.node === node);
}

export function removeStep(writer: DeckWriter, key: string | undefined, step: number): boolean {
  const found = key === undefined ? undefined : stepsAt(writer, key)[step];
  if (key === undefined || !found) return false;
  writer.changes.edit(EDIT, [stepsOf(key), found.node], () => writer.changes.remove(found.node));
  return true;
}

export function moveStep(
  writer: DeckWriter,
  key: string | undefined,
  step: number,
  to: number,
): boolean {
  const all = key === undefined ? [] : stepsAt(writer, key);
  const found = all[step];
  if (key === undefined || !found || step === to || !all[to]) return false;
  const others = all.filter((one) => one !== found);
  writer.changes.edit(EDIT, [stepsOf(key), found.node], () =>
    writer.changes.place(found.node, stepsOf(key), others[to - 1]?.node),
  );
  return true;
}

export function changeStep(
  writer: DeckWriter,
  key: string | undefined,
  step: number,
  change: { trig?: number; dur?: number; d?: number },
): boolean {
  const found = key === undefined ? undefined : stepsAt(writer, key)[step];
  const entries = Object.entries(change);
  if (key === undefined || !found || entries.length === 0) return false;
  writer.changes.edit(EDIT, [stepsOf(key), found.node], () => {
    for (const [name, value] of entries) writer.changes.set(found.node, name, value);
  });
  return true;
}
