import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import methods from './de/methods.ts';
import page from './de/page.ts';
import proposals from './de/proposals.ts';
import requests from './de/requests.ts';
import sheets from './de/sheets.ts';
import tracks from './de/tracks.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(
  joinTexts(methods, page, proposals, requests, sheets, tracks),
);
