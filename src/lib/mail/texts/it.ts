import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import accounts from './it/accounts.ts';
import compose from './it/compose.ts';
import drafts from './it/drafts.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(joinTexts(accounts, compose, drafts));
