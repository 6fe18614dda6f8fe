import * as v from 'valibot';
import type { AnimationStep, SlideScene } from '../scene.ts';
import type { SlideBlock } from './slideInteractiveObjects.ts';

/** What a player needs of a deck, as plain data. Lengths are EMU. */
export interface DeckSnapshot {
  cx: number;
  cy: number;
  /** Height over width. */
  aspect: number;
  slides: SnapshotSlide[];
  fonts: string[];
  chapters: unknown[];
  vars: unknown[];
  events: unknown[];
  design: { accent: string; bodyFont: string; displayFont: string } | null;
}

export interface SnapshotSlide {
  scene: SlideScene;
  uid: string;
  notes: string;
  anims: AnimationStep[];
  blocks: SlideBlock[];
}

/** What every reader takes for a deck that names no size. */
export const USUAL_SIZE = [12_192_000, 6_858_000] as const;

const length = (usual: number) => v.fallback(v.pipe(v.number(), v.gtValue(0)), usual);
const listOf = <Item>(item: v.GenericSchema<unknown, Item>) => v.fallback(v.array(item), []);
const textOr = (usual: string) => v.fallback(v.string(), usual);

export const isScene = (value: unknown): value is SlideScene =>
  typeof value === 'object' && value !== null && 'shapes' in value && Array.isArray(value.shapes);
const isStep = (value: unknown): value is AnimationStep =>
  typeof value === 'object' && value !== null && 'spid' in value;
const isBlock = (value: unknown): value is SlideBlock =>
  typeof value === 'object' && value !== null && 'id' in value && 'kind' in value;

const SNAPSHOT = v.object({
  cx: length(USUAL_SIZE[0]),
  cy: length(USUAL_SIZE[1]),
  slides: v.array(
    v.object({
      scene: v.custom<SlideScene>(isScene),
      uid: textOr(''),
      notes: textOr(''),
      anims: listOf(v.custom<AnimationStep>(isStep)),
      blocks: listOf(v.custom<SlideBlock>(isBlock)),
    }),
  ),
  fonts: listOf(v.string()),
  chapters: listOf(v.unknown()),
  vars: listOf(v.unknown()),
  events: listOf(v.unknown()),
  design: v.fallback(
    v.nullable(v.object({ accent: textOr(''), bodyFont: textOr(''), displayFont: textOr('') })),
    null,
  ),
});

/** Throws for what is no deck. */
export function parseSnapshot(json: string): DeckSnapshot {
  const snapshot = v.parse(SNAPSHOT, JSON.parse(json));
  return { ...snapshot, aspect: snapshot.cy / snapshot.cx };
}
