import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import methods from './en/methods.ts';
import requests from './en/requests.ts';
import tracks from './en/tracks.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(joinTexts(methods, requests, tracks));
