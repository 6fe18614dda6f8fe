import { NOTES_FILE, notesOf, seedNotes } from '@dovrane/engines/notes/notes.ts';
import { loadTogether } from '@dovrane/engines/together/loroInPage.ts';
import type { ArtifactStage, StageHost } from '#lib/artifacts/stage.ts';
import NotesStage from './NotesStage.svelte';
import { OlderNotes } from './olderNotes.ts';

/** An older version is only read; the newest one is in the room. */
async function open({ version, transport }: StageHost): Promise<OlderNotes | undefined> {
  if (!version) return undefined;
  const [file] = await Promise.all([transport.readAsset(NOTES_FILE), loadTogether()]);
  const notes = seedNotes(new TextDecoder().decode(file ?? undefined));
  if (!notes) throw new Error('These notes cannot be read');
  const found = new OlderNotes(notesOf(notes));
  notes.free();
  return found;
}

const notesStage: ArtifactStage = { open, Stage: NotesStage };
export default notesStage;
