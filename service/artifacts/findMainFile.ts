import type { ToolCall } from '../area/tool.ts';
import type { Lying } from '../common/officeFile.ts';
import { findArtifactFile, type Artifact } from './artifacts.ts';
import { reachable, type Reachable } from './assets.ts';
import { artifactsMadeIn } from './threadArtifacts.ts';

export interface FoundFile extends Reachable {
  path: string;
  /** For whoever reads it beside the service. */
  lies: Lying;
}

/**
 * What an agent works on: the main file of an artefact, by its id, or by its title when it was made in the conversation.
 * `pathOf` says which kind it has to be.
 */
export function findMainFile(
  { service, run }: ToolCall,
  id: string,
  pathOf: (artifact: Artifact) => string | undefined,
): FoundFile | undefined {
  const titled = artifactsMadeIn(service, run).find((one) => one.title === id && pathOf(one));
  const found = reachable(service, run.accountId, titled?.id ?? id);
  const path = found && pathOf(found.artifact);
  const file = found && path ? findArtifactFile(service, found.artifact.id, path) : undefined;
  if (!found || !path || !file) return undefined;
  return { ...found, path, lies: { folder: service.folder, sha256: file.sha256 } };
}

/** Whether it holds something else by now, or is gone. */
export const hasChanged = ({ service }: ToolCall, { artifact, path, lies }: FoundFile): boolean =>
  findArtifactFile(service, artifact.id, path)?.sha256 !== lies.sha256;
