import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import acts from './en/acts.ts';
import details from './en/details.ts';
import drive from './en/drive.ts';
import home from './en/home.ts';
import list from './en/list.ts';
import search from './en/search.ts';
import trash from './en/trash.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(
  joinTexts(acts, details, drive, home, list, search, trash),
);
