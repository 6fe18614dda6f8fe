import { setTimeout as pause } from 'node:timers/promises';
import type { M365DriveItemRef } from '#lib/m365/channels.ts';
import { findArtifact } from '../../artifacts/artifacts.ts';
import { refuse, type Refusal } from '../../common/refusal.ts';
import type { Service } from '../../common/service.ts';
import { addUpload } from '../../library/addUpload.ts';
import type { Connector } from './connector.ts';
import { fetchFile } from './fetchFile.ts';
import { findLibraryItem } from './libraryFiles.ts';
import { refusedFor, toRefusal, type Refused } from './refusals.ts';

type Outcome = { ok: true; id: string } | Refusal;

interface Copy {
  outcome: Promise<Outcome>;
  since: number;
  received: number;
  size: number;
  /** When it was done; undefined before. */
  doneAt?: number;
}

export interface Copies {
  /** Answers once the copy is in the library; refuses for a while when that takes longer. */
  take(accountId: string, ref: M365DriveItemRef): Promise<Outcome>;
  /** Waits for those that are under way. */
  end(): Promise<void>;
}

/** A small file is here before anybody notices. */
const SOON_MS = 1500;
/** Whoever did not hear that a copy was done gets the same one, and no second. */
const REMEMBERED_MS = 60_000;

/** Copies go on whether somebody waits for them or not. */
export function openCopies(connector: Connector): Copies {
  const { service } = connector;
  const copies = new Map<string, Copy>();

  const begin = (accountId: string, ref: M365DriveItemRef): Copy => {
    const copy: Copy = {
      outcome: Promise.resolve(toRefusal(refusedFor('unavailable'))),
      since: service.clock.now(),
      received: 0,
      size: 0,
    };
    const onBytes = (received: number, size: number) => Object.assign(copy, { received, size });
    copy.outcome = copyFile(connector, accountId, ref, onBytes).finally(() => {
      copy.doneAt = service.clock.now();
    });
    return copy;
  };

  return {
    async take(accountId, ref) {
      for (const [key, { doneAt }] of copies) {
        if (doneAt !== undefined && doneAt + REMEMBERED_MS < service.clock.now())
          copies.delete(key);
      }
      const key = `${accountId} ${ref.driveId} ${ref.itemId}`;
      const copy = copies.get(key) ?? begin(accountId, ref);
      copies.set(key, copy);
      const outcome = await Promise.race([copy.outcome, pause(SOON_MS)]);
      if (!outcome) {
        const retryAfterSeconds = secondsLeft(service, copy);
        return refuse(503, 'The copy is under way.', { reason: 'pending', retryAfterSeconds });
      }
      if (outcome.ok && isThere(service, outcome.id)) return outcome;
      // A refusal is told once; the next try begins anew.
      copies.delete(key);
      return outcome.ok ? this.take(accountId, ref) : outcome;
    },
    async end() {
      await Promise.allSettled(Array.from(copies.values(), ({ outcome }) => outcome));
    },
  };
}

async function copyFile(
  connector: Connector,
  accountId: string,
  ref: M365DriveItemRef,
  onBytes: (received: number, size: number) => void,
): Promise<Outcome> {
  const refused = (why: Refused) => toRefusal(why);
  const found = await findLibraryItem(connector, accountId, ref);
  if (!found.ok) return refused(found);
  if (!found.item.copyable) return refused(refusedFor('not_a_document_type'));
  const fetched = await fetchFile(connector, accountId, ref, onBytes);
  if (!fetched.ok) return refused(fetched);
  const { sha256 } = fetched;
  const added = addUpload(connector.service, accountId, { sha256, fileName: found.item.name });
  return added.ok ? { ok: true, id: added.artifact.id } : added;
}

/** The person may have thrown it away since. */
const isThere = (service: Service, id: string) => findArtifact(service, id)?.deletedAt === null;

function secondsLeft({ clock }: Service, { since, received, size }: Copy): number {
  const elapsed = (clock.now() - since) / 1000;
  const left = received > 0 ? (elapsed * (size - received)) / received : 0;
  return Math.max(2, Math.ceil(left));
}
