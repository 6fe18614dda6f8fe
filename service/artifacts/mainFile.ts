import type { Artifact, ArtifactFile } from './artifacts.ts';

/** The file that stands for an artefact: the one that it names itself, or else its only one. */
export function mainFileOf(
  { metadata }: Artifact,
  files: readonly ArtifactFile[],
): ArtifactFile | undefined {
  const named = files.find(({ path }) => path === metadata['primaryFile']);
  return named ?? (files.length === 1 ? files[0] : undefined);
}
