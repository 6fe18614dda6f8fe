import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import acts from './pt/acts.ts';
import details from './pt/details.ts';
import drive from './pt/drive.ts';
import home from './pt/home.ts';
import list from './pt/list.ts';
import search from './pt/search.ts';
import trash from './pt/trash.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(
  joinTexts(acts, details, drive, home, list, search, trash),
);
