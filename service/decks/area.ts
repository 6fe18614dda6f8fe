import { COMPOSITION_FILE, COVER_FILE, DECK_FILE } from '#lib/bridge/wire/deckFiles.ts';
import type { Area } from '../area/area.ts';
import { deckChannels } from './channels.ts';
import { deckTools } from './deckTools.ts';
import { beginDeck, deckExports } from './exportDeck.ts';
import { deckTest } from './example/deckTest.ts';
import { playedLesson } from './example/playedLesson.ts';
import { presentation } from './example/presentation.ts';
import { workAlong } from './example/workAlong.ts';
import { laidOutSkill } from './laidOut/laidOutSkill.ts';
import { laidOutTools } from './laidOut/laidOutTools.ts';
import { questionSkill } from './learning/questionSkill.ts';
import { firstSlide } from './picture/firstSlide.ts';
import { paintFirstSlide } from './picture/paintFirstSlide.ts';
import { presentationSkill } from './presentationSkill.ts';
import { deckRoom } from './room/deckRoom.ts';
import { roomTools } from './room/roomTools.ts';

const tools = { ...deckTools, ...laidOutTools, ...roomTools };
export type DeckTools = typeof tools;

/** Presentations that people and agents make. */
export const decksArea: Area = {
  channels: deckChannels,
  tools,
  toolGroup: { name: 'presentations', does: 'make, read and change them' },
  skills: [presentationSkill, laidOutSkill, questionSkill],
  examples: [playedLesson, presentation, workAlong, deckTest],
  kinds: [
    {
      kind: 'dvp',
      alsoFinds: ['.dvp', '.ppt', '.pptx', '.odp'],
      cover: COVER_FILE,
      drawnFrom: [DECK_FILE, COMPOSITION_FILE],
      coverIn: firstSlide,
      async drawsCover({ folder }, files, width) {
        const painted = await paintFirstSlide(undefined, { folder }, files, width);
        return painted.ok ? painted.answer : undefined;
      },
      forAgents: { tools: 'decks that people edit', scenario: 'workAlong' },
    },
    {
      kind: 'document',
      endings: ['.pptx'],
      forAgents: { tools: 'presentations', scenario: 'onlyAnswers' },
    },
  ],
  rooms: { dvp: deckRoom },
  begins: { dvp: beginDeck },
  exports: deckExports,
};
