import { savedName } from '#lib/artifacts/savedName.ts';
import { deviceAdapter } from '#lib/bridge/device/deviceAdapter.ts';
import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { openComments } from '#lib/collab/openComments.ts';
import { workbookCommentThreads } from './engine/cellNotes.ts';
import {
  readWorkbook,
  readWorkbookComments,
  workbookWithComments,
  XLSX_MIME,
} from './engine/workbookEngine.ts';

/**
 * Saves a workbook with what was said about its cells. False when nobody has said anything, or when what the file itself
 * says could not be taken over before: then the plain file is better.
 */
export async function saveWithComments(
  { artifactId, title }: { artifactId: string; title: string },
  file: string,
  address: string,
): Promise<boolean> {
  const store = openComments(bareArtifactId(artifactId), '');
  const [answer] = await Promise.all([
    fetch(address, { credentials: 'same-origin' }),
    store.refresh(),
  ]);
  if (!answer.ok || !store.state.loaded || store.state.stale) return false;
  const bytes = new Uint8Array(await answer.arrayBuffer());
  const [book, found] = await Promise.all([readWorkbook(bytes), readWorkbookComments(bytes)]);
  const own = workbookCommentThreads(found, book);
  if (own.length > 0 && !(await store.importFromFile(own))) return false;
  const { comments } = store.state;
  if (comments.length === 0) return false;
  const names = book.sheets.map(({ name }) => name);
  const whole = await workbookWithComments(bytes, comments, names);
  const blob = new Blob([new Uint8Array(whole)], { type: XLSX_MIME });
  await deviceAdapter.saveFile(blob, savedName(title, file));
  return true;
}
