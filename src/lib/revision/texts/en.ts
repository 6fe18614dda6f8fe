import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import cards from './en/cards.ts';
import checkpoints from './en/checkpoints.ts';
import revising from './en/revising.ts';
import tabs from './en/tabs.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(joinTexts(cards, checkpoints, revising, tabs));
