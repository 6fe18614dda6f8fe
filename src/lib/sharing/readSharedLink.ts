import * as v from 'valibot';
import { withQuery } from '#lib/core/routes/address.ts';
import { sharedLinkSchema, type SharedLink } from './sharedLink.ts';

/** "gone" for a link that has ended, or never was; "failed" when nobody answers. */
export type LinkPage = SharedLink | { state: 'gone' | 'failed' };

const addressOf = (code: string) => `/api/share/${encodeURIComponent(code)}`;

export const linkAssetUrl = (code: string, path: string) =>
  `${addressOf(code)}/asset/${path.split('/').map(encodeURIComponent).join('/')}`;

/** The web page that a link shows, in a frame as its owner sees it. */
export const linkFrameUrl = (code: string, lang: string) =>
  withQuery(`${addressOf(code)}/frame`, { lang });

/** What a link shows. Visitors need no account, so this stands beside the bridge. */
export async function readSharedLink(
  code: string,
  fetch: typeof globalThis.fetch,
): Promise<LinkPage> {
  try {
    const answer = await fetch(addressOf(code));
    if (answer.status === 404) return { state: 'gone' };
    return v.parse(sharedLinkSchema, await answer.json());
  } catch (error) {
    console.warn('[shared-link]', error);
    return { state: 'failed' };
  }
}

/** True once the link opens; the page is read anew then, as after anything but a wrong password. */
export async function tryPassword(
  code: string,
  password: string,
): Promise<'right' | 'wrong' | 'failed'> {
  const answer = await post(`${addressOf(code)}/password`, { password });
  if (answer?.status === 403) return 'wrong';
  return answer ? 'right' : 'failed';
}

/** The artefact that a signed-in person may open from then on. */
export async function joinByLink(code: string): Promise<string | undefined> {
  const answer = await post(`${addressOf(code)}/join`, {});
  const joined = v.safeParse(v.object({ artifactId: v.string() }), await answer?.json());
  return joined.success ? joined.output.artifactId : undefined;
}

/** Undefined when nobody answers. */
function post(address: string, body: object): Promise<Response | undefined> {
  const headers = { 'Content-Type': 'application/json' };
  return fetch(address, { method: 'POST', headers, body: JSON.stringify(body) }).catch(
    () => undefined,
  );
}
