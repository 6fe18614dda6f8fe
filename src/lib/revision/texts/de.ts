import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import cards from './de/cards.ts';
import checkpoints from './de/checkpoints.ts';
import revising from './de/revising.ts';
import tabs from './de/tabs.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(joinTexts(cards, checkpoints, revising, tabs));
