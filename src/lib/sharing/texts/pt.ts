import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import dialog from './pt/dialog.ts';
import lists from './pt/lists.ts';
import visit from './pt/visit.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(joinTexts(dialog, lists, visit));
