import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import methods from './fr/methods.ts';
import requests from './fr/requests.ts';
import tracks from './fr/tracks.ts';

/** Goals, their tracks, and the coach who looks at them. */
export default joinTexts(methods, requests, tracks);
