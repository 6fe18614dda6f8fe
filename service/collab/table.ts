import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { seedTable, TABLE } from '@dovrane/engines/together/table.ts';
import { SHARED_TABLE } from '#lib/bridge/wire/sharedTable.ts';
import type { RoomFormat } from '../area/roomFormat.ts';
import { findArtifact, findArtifactFile, makeArtifact } from '../artifacts/artifacts.ts';
import { keepContent, readContent } from '../common/contents.ts';
import type { Service } from '../common/service.ts';

const { id, kind, text, picture } = SHARED_TABLE;

/** One text and one picture, for everybody who signs in at this service. */
export const tableFormat: RoomFormat = {
  form: TABLE,
  seed(service) {
    const file = findArtifactFile(service, id, text);
    const stored = file && readContent(service, file.sha256);
    const table = seedTable(stored?.toString() ?? '');
    const copy = table.copy();
    table.free();
    return copy;
  },
};

/** It is there from the first start on. */
export function setTable(service: Service): void {
  if (findArtifact(service, id)) return;
  const drawn = readFileSync(join(import.meta.dirname, picture));
  const files = [fileOf(service, text, Buffer.from(FIRST_WORDS)), fileOf(service, picture, drawn)];
  makeArtifact(service, { id, ownerId: null, kind, title: 'Table', files });
}

const FIRST_WORDS = `# Our garden

- Beans along the fence
- Who waters in July?
`;

function fileOf(service: Service, path: string, bytes: Buffer) {
  return { path, sha256: keepContent(service, bytes), size: bytes.length };
}
