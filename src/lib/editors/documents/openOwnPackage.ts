import { CrdtEditor } from '@dovrane/engines/document/crdtEditor.ts';
import { readDvo } from '@dovrane/engines/document/writing/dvo.ts';
import { startWriting } from '@dovrane/engines/document/writing/startWriting.ts';
import { openDvPackage } from '@dovrane/engines/office/openDvPackage.ts';
import { loadTogether } from '@dovrane/engines/together/loroInPage.ts';

/** A document in a package of our own, with its changes; its pictures stand in the file that it began with. */
export async function openOwnPackage(bytes: Uint8Array): Promise<CrdtEditor> {
  const { manifest, entry } = openDvPackage(bytes);
  if (manifest.kind !== 'document') {
    throw new Error(`This package holds no document but "${manifest.kind}"`);
  }
  await loadTogether();
  return CrdtEditor.fromDvo(entry, readDvo, startWriting);
}
