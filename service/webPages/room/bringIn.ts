import type { PageDoc, PageFile } from '@dovrane/engines/pages/pageDoc.ts';
import { filesOfArtifact, type Artifact } from '../../artifacts/artifacts.ts';
import { authorOfVersion } from '../../artifacts/versions.ts';
import { iso } from '../../common/clock.ts';
import type { Service } from '../../common/service.ts';
import { readStoredPage, textOf } from '../storedPage.ts';

/**
 * Files of a page were written past its room, such as by an agent in its conversation. What has changed in them since
 * `known` joins what people have written in the room.
 */
export function bringIn(service: Service, artifact: Artifact, page: PageDoc, known: number): void {
  const before = new Map(
    filesOfArtifact(service, artifact.id, known).map((file) => [file.path, file]),
  );
  const today = filesOfArtifact(service, artifact.id);
  const isNew = new Set(
    today.filter(({ path, sha256 }) => before.get(path)?.sha256 !== sha256).map(({ path }) => path),
  );
  const files =
    readStoredPage(service, artifact)?.files.filter(({ path }) => isNew.has(path)) ?? [];
  for (const { path } of files) {
    const old = before.get(path);
    // Of an old version nothing may be left; then nobody has written in the room since.
    const text = (old && textOf(service, old)) ?? page.text(path);
    if (text !== null) page.noteCopy(path, text);
  }
  write(service, artifact, page, files);
  const paths = new Set(today.map(({ path }) => path));
  for (const path of before.keys()) if (!paths.has(path)) page.removeFile(path, PAST_ROOM);
}

/** Nobody's own steps. */
const PAST_ROOM = 'stored';

function write(service: Service, artifact: Artifact, page: PageDoc, files: readonly PageFile[]) {
  const author = authorOfVersion(service, artifact.id, artifact.headVersion);
  if (author?.kind === 'agent') {
    // People can take it back, as what it writes in the room itself.
    const run = { key: author.runId, by: '', at: iso(service.clock.now()) };
    page.applyAgentWrite({ run, files });
    return;
  }
  for (const file of files) {
    if ('asset' in file) page.setAsset(file.path, file.asset, PAST_ROOM);
    else if (page.mergeFromCopy(file.path, file.text, PAST_ROOM) === null) {
      page.setText(file.path, file.text, PAST_ROOM);
    }
  }
}
