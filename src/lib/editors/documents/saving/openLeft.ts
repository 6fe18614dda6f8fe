import { sayTheSame } from '@dovrane/engines/document/joining/joinDocuments.ts';
import { writeDvo } from '@dovrane/engines/document/writing/dvo.ts';
import { DOCUMENT } from '@dovrane/engines/document/writing/heldDocument.ts';
import { openDocument } from '@dovrane/engines/together/document.ts';
import * as v from 'valibot';
import type { FileVersion } from '../../saving/fileSaving.svelte.ts';
import { keptBase, type LeftDocument } from './leftDocument.ts';
import { savedDocument } from './savedDocument.ts';
import { saveElsewhere } from './saveElsewhere.ts';

/**
 * The document as it stood in a tab that is gone, and the versions that it goes on from. "known" when the file, as it is
 * `now`, says nothing else; nothing when it cannot be read. Load the library of shared documents first.
 */
export async function openLeft(
  left: Pick<LeftDocument, 'base' | 'changes'>,
  now: Uint8Array | undefined,
  unreadable: string,
): Promise<{ bytes: Uint8Array; versions: FileVersion[] } | 'known' | undefined> {
  const base = v.safeParse(keptBase, left.base);
  if (!base.success) return undefined;
  const file = new Uint8Array(base.output.file);
  const document = openDocument(DOCUMENT, base.output.changes);
  if (!document) return undefined;
  const fileAt = async (at?: Uint8Array) => {
    const then = document.branch(at);
    const toSave = async () => ({ dvo: await writeDvo(file, then), unreadable, comments: null });
    try {
      // What a worker takes is fetched for it, which can fail.
      return await saveElsewhere(await toSave()).catch(async () => savedDocument(await toSave()));
    } finally {
      then.free();
    }
  };
  try {
    document.take(...left.changes.filter((row) => row instanceof Uint8Array));
    const bytes = await fileAt();
    if (now && sayTheSame(bytes, now)) return 'known';
    const versions: FileVersion[] = [];
    for (const row of left.changes) {
      if (row instanceof Uint8Array) continue;
      const { etag, at } = row;
      versions.push({ etag, bytes: row.bytes ?? (at ? await fileAt(at) : file) });
    }
    return { bytes, versions };
  } catch (error) {
    console.warn('[document] what this device has kept cannot be read:', error);
    return undefined;
  } finally {
    document.free();
  }
}
