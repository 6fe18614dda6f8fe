import type { Area } from '../area/area.ts';
import { deckTools } from './deckTools.ts';
import { presentation } from './example/presentation.ts';
import { presentationSkill } from './presentationSkill.ts';

export type { DeckTools } from './deckTools.ts';

/** Presentations that agents write. */
export const decksArea: Area = {
  tools: deckTools,
  skills: [presentationSkill],
  examples: [presentation],
};
