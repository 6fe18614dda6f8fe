import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import tabs from './fr/tabs.ts';

/** Cards, tests, and how fast one forgets. */
export default joinTexts(tabs);
