import { credentialedFetch } from './syncTickets.ts';

/** Somebody has to sign in again, or it was too slow, or too much: none of that says no to a comment. */
const PASSING = new Set([401, 408, 429]);

/** How a comments store asks the service: what passes by itself fails as a lost network does. */
export const commentsRequest: typeof fetch = async (address, options) => {
  const answer = await credentialedFetch(address, options);
  if (PASSING.has(answer.status)) throw new TypeError(`The service answered ${answer.status}.`);
  return answer;
};
