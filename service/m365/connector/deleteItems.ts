import * as v from 'valibot';
import { M365_KEPT_REASONS, type M365Deletion, type VersionedItem } from '#lib/m365/channels.ts';
import { askedToRest, pathPart, readGraph, restOf, sitOutRest } from './callGraph.ts';
import type { Connector } from './connector.ts';
import { itemPath } from './listFiles.ts';
import { generalReason, refusedBy, refusedFor, type Refused } from './refusals.ts';

/** A part that the other side puts off is tried again for so long. */
const PATIENCE_MS = 30_000;

type Kept = M365Deletion['kept'][number];

/** Puts up to twenty items into the bin, and says which ones stay and why. */
export async function deleteItems(
  connector: Connector,
  accountId: string,
  items: readonly VersionedItem[],
): Promise<M365Deletion> {
  const { clock } = connector.service;
  const patientUntil = clock.now() + PATIENCE_MS;
  const kept: Kept[] = [];
  let left = [...items];
  while (left.length > 0) {
    if (clock.now() + restOf(connector, accountId) <= patientUntil) {
      await sitOutRest(connector, accountId);
    }
    const answers = await deleteTogether(connector, accountId, left);
    const putOff: VersionedItem[] = [];
    for (const item of left) {
      const refused = answers(item);
      // What is not there any more is deleted, by whomever: the answer to an earlier try may be lost.
      if (!refused || refused.reason === 'not_found') continue;
      const mayWait = clock.now() + (refused.retryAfterSeconds ?? 0) * 1000 <= patientUntil;
      if (refused.reason === 'throttled' && mayWait) putOff.push(item);
      else kept.push({ driveId: item.driveId, itemId: item.itemId, reason: keptReason(refused) });
    }
    left = putOff;
  }
  const [first] = items;
  const deletedAny = kept.length < items.length;
  const recycleBinUrl =
    first && deletedAny ? await recycleBinOf(connector, accountId, first.driveId) : null;
  return { kept, recycleBinUrl };
}

const batchSchema = v.object({
  responses: v.array(
    v.object({
      id: v.string(),
      status: v.number(),
      headers: v.fallback(v.record(v.string(), v.string()), {}),
      body: v.optional(v.unknown()),
    }),
  ),
});

/** One request for all. Answers why an item stays; undefined when it went. */
async function deleteTogether(
  connector: Connector,
  accountId: string,
  items: readonly VersionedItem[],
): Promise<(item: VersionedItem) => Refused | undefined> {
  const requests = items.map(({ driveId, itemId, eTag }, at) => ({
    id: String(at),
    method: 'DELETE',
    url: itemPath(driveId, itemId),
    headers: { 'If-Match': eTag },
  }));
  const call = { method: 'POST', path: '/$batch', json: { requests } } as const;
  const ask = () => readGraph(connector, accountId, call, batchSchema);
  const first = await ask();
  // Perhaps only the answer was lost: the second one tells what has gone.
  const answer = !first.ok && first.reason === 'unavailable' ? await ask() : first;
  if (!answer.ok) return () => answer;
  // They come in any order.
  const byId = new Map(answer.read.responses.map((one) => [one.id, one]));
  return (item) => {
    const part = byId.get(String(items.indexOf(item)));
    if (!part) return refusedFor('unavailable');
    const { status, headers, body } = part;
    const names = new Headers(headers);
    const refused = refusedBy({ status, body, retryAfter: names.get('Retry-After') ?? undefined });
    if (refused?.reason === 'throttled') {
      askedToRest(connector, accountId, refused.retryAfterSeconds ?? 0);
    }
    return refused;
  };
}

function keptReason(refused: Refused): Kept['reason'] {
  return M365_KEPT_REASONS.find((known) => known === refused.reason) ?? generalReason(refused);
}

const driveSchema = v.object({ webUrl: v.string() });

/** It stands beside the library; null when nobody says where that is. */
async function recycleBinOf(
  connector: Connector,
  accountId: string,
  driveId: string,
): Promise<string | null> {
  const known = connector.recycleBins.get(driveId);
  if (known !== undefined) return known;
  const path = `/drives/${pathPart(driveId)}`;
  const answer = await readGraph(connector, accountId, { path }, driveSchema);
  if (!answer.ok) return null;
  const address = answer.read.webUrl.replace(/[^/]+\/?$/, '_layouts/15/RecycleBin.aspx');
  connector.recycleBins.set(driveId, address);
  return address;
}
