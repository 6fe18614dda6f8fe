import { readOnlyReason } from '@dovrane/engines/document/readOnlyReason.ts';
import { checkDocxArchive } from '@dovrane/engines/office/archiveGuard.ts';
import { loadTogether } from '@dovrane/engines/together/loroInPage.ts';
import { savedName } from '#lib/artifacts/savedName.ts';
import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { openComments } from '#lib/collab/openComments.ts';
import { documentWithComments } from '../comments/documentWithComments.ts';
import { saveDocx } from './saveDocx.ts';

/** Saves a document with what was said about it. False when the plain file is as good, or may not be changed. */
export async function saveWithComments(
  { artifactId, title }: { artifactId: string; title: string },
  file: string,
  address: string,
): Promise<boolean> {
  if (!/\.docx$/i.test(file)) return false;
  const store = openComments(bareArtifactId(artifactId), '');
  const [answer] = await Promise.all([
    fetch(address, { credentials: 'same-origin' }),
    store.refresh(),
  ]);
  if (!answer.ok || !store.state.loaded || store.state.stale) return false;
  const bytes = new Uint8Array(await answer.arrayBuffer());
  if (!checkDocxArchive(bytes).ok || readOnlyReason(bytes)) return false;
  await loadTogether();
  const whole = await documentWithComments(bytes, store);
  if (!whole) return false;
  saveDocx(whole, savedName(title, file));
  return true;
}
