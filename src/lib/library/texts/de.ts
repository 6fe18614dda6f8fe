import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import acts from './de/acts.ts';
import details from './de/details.ts';
import drive from './de/drive.ts';
import home from './de/home.ts';
import list from './de/list.ts';
import search from './de/search.ts';
import trash from './de/trash.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(
  joinTexts(acts, details, drive, home, list, search, trash),
);
