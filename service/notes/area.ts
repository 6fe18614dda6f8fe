import {
  NOTES,
  NOTES_FILE,
  notesFile,
  openNotes,
  seedNotes,
} from '@dovrane/engines/notes/notes.ts';
import { SAMPLE_NOTES } from '#lib/bridge/wire/sampleMedia.ts';
import type { Area } from '../area/area.ts';
import type { RoomFormat } from '../area/roomFormat.ts';
import {
  findArtifact,
  findArtifactFile,
  makeArtifact,
  writeArtifactFiles,
} from '../artifacts/artifacts.ts';
import { keepContent, readContent } from '../common/contents.ts';
import type { Service } from '../common/service.ts';

const notesRoom: RoomFormat = {
  form: NOTES,
  seed(service, { id }) {
    const file = findArtifactFile(service, id, NOTES_FILE);
    const notes = seedNotes((file && readContent(service, file.sha256)?.toString()) ?? '');
    if (!notes) throw new Error(`The notes ${id} cannot be read`);
    const copy = notes.copy();
    notes.free();
    return copy;
  },
  keep(service, { id }, room) {
    const notes = room.isWritten ? openNotes(room.copy()) : undefined;
    if (!notes) return undefined;
    writeArtifactFiles(service, id, [fileOf(service, notesFile(notes))], room.author);
    notes.free();
    return undefined;
  },
};

/** The service's part of the sample in `src/lib/editors/notes/`. Nobody makes notes of their own: that takes `begins`. */
export const notesArea: Area = {
  rooms: { notes: notesRoom },
  open(service) {
    if (!findArtifact(service, SAMPLE_NOTES)) {
      const files = [fileOf(service, JSON.stringify(['Everybody can write here.']))];
      const made = { id: SAMPLE_NOTES, ownerId: null, kind: 'notes', title: 'Notes', files };
      makeArtifact(service, made);
    }
    return {};
  },
};

function fileOf(service: Service, text: string) {
  const bytes = Buffer.from(text);
  return { path: NOTES_FILE, sha256: keepContent(service, bytes), size: bytes.length };
}
