import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import cards from './es/cards.ts';
import checkpoints from './es/checkpoints.ts';
import revising from './es/revising.ts';
import tabs from './es/tabs.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(joinTexts(cards, checkpoints, revising, tabs));
