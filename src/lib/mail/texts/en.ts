import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import accounts from './en/accounts.ts';
import compose from './en/compose.ts';
import drafts from './en/drafts.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(joinTexts(accounts, compose, drafts));
