import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import methods from './pt/methods.ts';
import page from './pt/page.ts';
import proposals from './pt/proposals.ts';
import requests from './pt/requests.ts';
import sheets from './pt/sheets.ts';
import tracks from './pt/tracks.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(
  joinTexts(methods, page, proposals, requests, sheets, tracks),
);
