import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import methods from './it/methods.ts';
import requests from './it/requests.ts';
import tracks from './it/tracks.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(joinTexts(methods, requests, tracks));
