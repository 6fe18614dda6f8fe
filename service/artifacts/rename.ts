import type { Service } from '../common/service.ts';
import { changeArtifact, tellArtifact, tellLists, type Artifact } from './artifacts.ts';
import { noteHistory } from './history.ts';

export function renameArtifact(
  service: Service,
  artifact: Artifact,
  title: string,
  accountId: string,
): void {
  const { id, title: from } = artifact;
  if (title === from) return;
  const renamed = { ...artifact, title };
  service.database.transaction(() => {
    changeArtifact(service, renamed);
    noteHistory(
      service,
      id,
      { kind: 'person', id: accountId },
      { kind: 'renamed', from, to: title },
    );
    tellArtifact(service, renamed);
    // Lists may be sorted by name.
    tellLists(service, renamed);
  });
}
