import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import requests from './en/requests.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(joinTexts(requests));
