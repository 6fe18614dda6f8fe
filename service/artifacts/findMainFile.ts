import * as v from 'valibot';
import type { ActingCall, ToolCall } from '../area/tool.ts';
import type { Lying } from '../common/officeFile.ts';
import { filePath } from '../threads/filePath.ts';
import { findFile } from '../threads/threadFiles.ts';
import { findArtifactFile, type Artifact } from './artifacts.ts';
import { reachable } from './assets.ts';
import { artifactFor, artifactOfFile } from './handedFiles.ts';
import { artifactsMadeIn } from './threadArtifacts.ts';

export interface FoundFile {
  /** A file of the conversation has none before somebody changes it: see `artifactToChange`. */
  artifact: Artifact | undefined;
  title: string;
  canWrite: boolean;
  path: string;
  /** For whoever reads it beside the service. */
  lies: Lying;
}

/** How agents name what they work on. */
export const artifactArg = (what: string) =>
  v.pipe(
    v.string(),
    v.description(
      `The id of the ${what}, the title of one that was made in this conversation, or the path of a file`,
    ),
  );

/**
 * What an agent works on: the main file of an artefact, by its id, or by its title when it was made in the conversation;
 * or a file of the conversation, by its path. `pathOf` says which kind it has to be.
 */
export function findMainFile(
  call: ToolCall,
  id: string,
  pathOf: (artifact: Pick<Artifact, 'metadata'>) => string | undefined,
): FoundFile | undefined {
  const { service, run } = call;
  const { folder } = service;
  const titled = artifactsMadeIn(service, run).find((one) => one.title === id && pathOf(one));
  const place = v.parse(filePath, id);
  const own = titled ?? artifactOfFile(service, run, place);
  const found = reachable(service, run.accountId, own?.id ?? id);
  if (!found) {
    const file = pathOf({ metadata: { primaryFile: place } }) && findFile(service, run, place);
    if (!file) return undefined;
    const { path, sha256 } = file;
    const title = path.slice(path.lastIndexOf('/') + 1);
    return { artifact: undefined, title, canWrite: true, path, lies: { folder, sha256 } };
  }
  const { artifact, access } = found;
  const path = pathOf(artifact);
  const file = path && findArtifactFile(service, artifact.id, path);
  if (!path || !file) return undefined;
  const { title } = artifact;
  const { canWrite } = access;
  return { artifact, title, canWrite, path, lies: { folder, sha256: file.sha256 } };
}

/**
 * Where a change of it is stored. A file of the conversation becomes an artefact that holds the same, so that the person
 * sees what is proposed in it. Undefined once the run has ended.
 */
export function artifactToChange(
  { service, run, keep }: ActingCall,
  found: FoundFile,
): Artifact | undefined {
  if (found.artifact) return found.artifact;
  keep(() => {
    artifactFor(service, run, found.path, { kind: 'person', id: run.accountId });
    return [];
  });
  return artifactOfFile(service, run, found.path);
}

/** Whether it holds something else by now, or is gone. */
export function hasChanged({ service, run }: ToolCall, { artifact, path, lies }: FoundFile) {
  const file = artifact
    ? findArtifactFile(service, artifact.id, path)
    : findFile(service, run, path);
  return file?.sha256 !== lies.sha256;
}
