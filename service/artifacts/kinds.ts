import { fileCategory } from '#lib/core/files/fileCategory.ts';
import type { KindOfArtifact } from '../area/kindOfArtifact.ts';
import type { Service } from '../common/service.ts';
import type { Artifact } from './artifacts.ts';
import { endingOf } from './fileNames.ts';

type Areas = Pick<Service, 'handedIn'>;

export const artifactKinds = ({ handedIn }: Areas): KindOfArtifact[] =>
  handedIn.flatMap(({ kinds }) => kinds ?? []);

/** What its area says of an artefact; of a document, that of its format. */
export function kindOf(
  areas: Areas,
  { kind, metadata }: Pick<Artifact, 'kind' | 'metadata'>,
): KindOfArtifact | undefined {
  const ending = endingOf(String(metadata['primaryFile']));
  return artifactKinds(areas).find(
    (one) => one.kind === kind && (kind !== 'document' || one.endings?.includes(ending)),
  );
}

/** What a file becomes when it is handed over or brought in. */
export function kindOfFile(areas: Areas, path: string): string {
  const kinds = artifactKinds(areas);
  const ending = endingOf(path);
  const category = fileCategory({ path });
  const found =
    kinds.find(({ endings }) => endings?.includes(ending)) ??
    kinds.find(({ kind }) => kind === category);
  return found?.kind ?? 'document';
}

/** For a list of files that leaves the service, or goes to somebody who may not write. */
export function withoutRecords<File extends { path: string }>(
  areas: Areas,
  artifact: Pick<Artifact, 'kind' | 'metadata'>,
  files: readonly File[],
): readonly File[] {
  const own = kindOf(areas, artifact)?.onlyForWriters;
  return own ? files.filter(({ path }) => !own.includes(path)) : files;
}

/** In which format it is: "docx" and the like of a document, or else its kind. */
export const formatOf = (areas: Areas, artifact: Pick<Artifact, 'kind' | 'metadata'>) =>
  artifact.kind === 'document' ? kindOf(areas, artifact)?.endings?.[0]?.slice(1) : artifact.kind;
