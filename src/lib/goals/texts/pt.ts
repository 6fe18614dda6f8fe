import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import methods from './pt/methods.ts';
import requests from './pt/requests.ts';
import tracks from './pt/tracks.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(joinTexts(methods, requests, tracks));
