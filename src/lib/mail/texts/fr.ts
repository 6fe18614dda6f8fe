import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import accounts from './fr/accounts.ts';
import compose from './fr/compose.ts';
import drafts from './fr/drafts.ts';

/** Mailboxes, and mails that are written. */
export default joinTexts(accounts, compose, drafts);
