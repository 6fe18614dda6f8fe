import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import acts from './fr/acts.ts';
import details from './fr/details.ts';
import drive from './fr/drive.ts';
import home from './fr/home.ts';
import list from './fr/list.ts';
import search from './fr/search.ts';
import trash from './fr/trash.ts';

export default joinTexts(acts, details, drive, home, list, search, trash);
