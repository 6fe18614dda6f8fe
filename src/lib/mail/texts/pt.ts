import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import accounts from './pt/accounts.ts';
import compose from './pt/compose.ts';
import drafts from './pt/drafts.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(joinTexts(accounts, compose, drafts));
