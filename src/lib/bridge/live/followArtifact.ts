import { bareArtifactId } from '../wire/identifiers.ts';
import { onLive } from './hub.ts';

/**
 * For whoever shows what an artefact holds: `look` is called at once, since nobody listened here while that was read,
 * after each change, of that file if one is named, and when there is a connection, since nobody heard what changed
 * before. Answers how to stop.
 */
export function followArtifact(artifactId: string, look: () => void, file?: string): () => void {
  const id = bareArtifactId(artifactId);
  const stops = [
    onLive('artifact.changed', ({ artifactId: changed, paths }) => {
      const isIt = file === undefined || paths.length === 0 || paths.includes(file);
      if (changed === id && isIt) look();
    }),
    onLive(['live.ready', 'resync'], look),
  ];
  look();
  return () => stops.forEach((stop) => stop());
}
