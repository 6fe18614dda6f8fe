import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import acts from './es/acts.ts';
import details from './es/details.ts';
import drive from './es/drive.ts';
import home from './es/home.ts';
import list from './es/list.ts';
import search from './es/search.ts';
import trash from './es/trash.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(
  joinTexts(acts, details, drive, home, list, search, trash),
);
