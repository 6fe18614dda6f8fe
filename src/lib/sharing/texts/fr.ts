import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import dialog from './fr/dialog.ts';
import lists from './fr/lists.ts';
import visit from './fr/visit.ts';

export default joinTexts(dialog, lists, visit);
