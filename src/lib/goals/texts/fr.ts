import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import methods from './fr/methods.ts';
import page from './fr/page.ts';
import proposals from './fr/proposals.ts';
import requests from './fr/requests.ts';
import sheets from './fr/sheets.ts';
import tracks from './fr/tracks.ts';

/** Goals, their tracks, and the coach who looks at them. */
export default joinTexts(methods, page, proposals, requests, sheets, tracks);
