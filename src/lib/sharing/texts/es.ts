import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import dialog from './es/dialog.ts';
import lists from './es/lists.ts';
import visit from './es/visit.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(joinTexts(dialog, lists, visit));
