import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import dialog from './it/dialog.ts';
import lists from './it/lists.ts';
import visit from './it/visit.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(joinTexts(dialog, lists, visit));
