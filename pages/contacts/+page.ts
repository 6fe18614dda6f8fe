import { loadContacts } from '#lib/mail/loadContacts.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = loadContacts;
