import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import tabs from './en/tabs.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(joinTexts(tabs));
