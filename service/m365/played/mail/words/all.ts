import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { de } from './de.ts';
import { en } from './en.ts';
import { es } from './es.ts';
import { fr } from './fr.ts';
import { it } from './it.ts';
import type { MailWords } from './mailWords.ts';
import { pt } from './pt.ts';

export const MAIL_WORDS: Readonly<Record<Locale, MailWords>> = { de, en, es, fr, it, pt };
