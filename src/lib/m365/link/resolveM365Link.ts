import * as v from 'valibot';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { parseM365ItemKey, type DriveItemRef } from '#lib/bridge/wire/m365ItemKey.ts';
import { invokeSafely } from '#lib/loading/invokeSafely.ts';
import type { Query } from '../files/listingAsk.ts';
import {
  LIBRARY_LINK_REFUSALS,
  m365ItemSchema,
  type LibraryLinkRefusal,
  type M365Item,
} from '../records.ts';

export type LinkOrCopy = 'link' | 'copy';

/** A file that is to come into the library. */
export interface M365LinkRequest extends DriveItemRef {
  how: LinkOrCopy;
  /** Null when it could not be read. */
  item: M365Item | null;
  refusal: LibraryLinkRefusal | null;
}

export const linkRefusalOf = (reason: string | null): LibraryLinkRefusal =>
  LIBRARY_LINK_REFUSALS.find((known) => known === reason) ?? 'failed';

/** Looks at the file that the address asks to add to the library; null when it asks for none. */
export async function resolveM365Link(
  fetch: typeof globalThis.fetch,
  { searchParams }: { searchParams: Query },
): Promise<M365LinkRequest | null> {
  const asked = parseM365ItemKey(searchParams.get('link'));
  const how = searchParams.get('as') === 'copy' ? 'copy' : 'link';
  if (!asked) return null;
  await bridgeReady;
  const bridge = loadBridge(fetch);
  if (!bridge) return null;
  const answer = await invokeSafely(bridge, 'library:m365Item', asked);
  const refused = (reason: string | null) =>
    ({ ...asked, how, item: null, refusal: linkRefusalOf(reason) }) as const;
  if (!answer.ok) return refused(answer.reason);
  const read = v.safeParse(m365ItemSchema, answer.body);
  return read.success ? { ...asked, how, item: read.output, refusal: null } : refused(null);
}
