import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import acts from './it/acts.ts';
import details from './it/details.ts';
import drive from './it/drive.ts';
import home from './it/home.ts';
import list from './it/list.ts';
import search from './it/search.ts';
import trash from './it/trash.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(
  joinTexts(acts, details, drive, home, list, search, trash),
);
