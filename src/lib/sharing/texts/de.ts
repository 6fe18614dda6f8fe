import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import dialog from './de/dialog.ts';
import lists from './de/lists.ts';
import visit from './de/visit.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(joinTexts(dialog, lists, visit));
