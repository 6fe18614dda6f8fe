import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import cards from './it/cards.ts';
import checkpoints from './it/checkpoints.ts';
import revising from './it/revising.ts';
import tabs from './it/tabs.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(joinTexts(cards, checkpoints, revising, tabs));
