import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import dialog from './en/dialog.ts';
import lists from './en/lists.ts';
import visit from './en/visit.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(joinTexts(dialog, lists, visit));
