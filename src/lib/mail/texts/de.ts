import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import accounts from './de/accounts.ts';
import compose from './de/compose.ts';
import drafts from './de/drafts.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(joinTexts(accounts, compose, drafts));
