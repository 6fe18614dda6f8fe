import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import methods from './it/methods.ts';
import page from './it/page.ts';
import proposals from './it/proposals.ts';
import requests from './it/requests.ts';
import sheets from './it/sheets.ts';
import tracks from './it/tracks.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(
  joinTexts(methods, page, proposals, requests, sheets, tracks),
);
