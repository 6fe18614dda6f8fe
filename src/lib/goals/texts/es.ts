import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import methods from './es/methods.ts';
import page from './es/page.ts';
import proposals from './es/proposals.ts';
import requests from './es/requests.ts';
import sheets from './es/sheets.ts';
import tracks from './es/tracks.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(
  joinTexts(methods, page, proposals, requests, sheets, tracks),
);
