import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import cards from './pt/cards.ts';
import checkpoints from './pt/checkpoints.ts';
import revising from './pt/revising.ts';
import tabs from './pt/tabs.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(joinTexts(cards, checkpoints, revising, tabs));
