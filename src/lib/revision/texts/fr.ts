import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import cards from './fr/cards.ts';
import checkpoints from './fr/checkpoints.ts';
import revising from './fr/revising.ts';
import tabs from './fr/tabs.ts';

/** Cards, tests, and how fast one forgets. */
export default joinTexts(cards, checkpoints, revising, tabs);
