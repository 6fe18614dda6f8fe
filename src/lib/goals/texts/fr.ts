import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import requests from './fr/requests.ts';

/** Goals, their tracks, and the coach who looks at them. */
export default joinTexts(requests);
