import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import methods from './en/methods.ts';
import page from './en/page.ts';
import proposals from './en/proposals.ts';
import requests from './en/requests.ts';
import sheets from './en/sheets.ts';
import tracks from './en/tracks.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(
  joinTexts(methods, page, proposals, requests, sheets, tracks),
);
