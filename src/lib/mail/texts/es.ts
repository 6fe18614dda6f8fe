import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import accounts from './es/accounts.ts';
import compose from './es/compose.ts';
import drafts from './es/drafts.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(joinTexts(accounts, compose, drafts));
