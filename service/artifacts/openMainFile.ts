import type { ToolCall } from '../area/tool.ts';
import { readContent } from '../common/contents.ts';
import { findArtifactFile, type Artifact } from './artifacts.ts';
import { reachable, type Reachable } from './assets.ts';
import { artifactsMadeIn } from './threadArtifacts.ts';

export interface OpenedFile extends Reachable {
  path: string;
  /** Of its content. */
  sha256: string;
  bytes: Uint8Array;
}

/**
 * What an agent works on: the main file of an artefact, by its id, or by its title when it was made in the conversation.
 * `pathOf` says which kind it has to be.
 */
export function openMainFile(
  { service, run }: ToolCall,
  id: string,
  pathOf: (artifact: Artifact) => string | undefined,
): OpenedFile | undefined {
  const titled = artifactsMadeIn(service, run).find((one) => one.title === id && pathOf(one));
  const found = reachable(service, run.accountId, titled?.id ?? id);
  const path = found && pathOf(found.artifact);
  const file = found && path ? findArtifactFile(service, found.artifact.id, path) : undefined;
  const bytes = file && readContent(service, file.sha256);
  return found && path && bytes ? { ...found, path, sha256: file.sha256, bytes } : undefined;
}
