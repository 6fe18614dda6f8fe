import type { ProgramResource } from '#lib/programs/records.ts';
import { findArtifact, type Artifact } from '../artifacts/artifacts.ts';
import type { Service } from '../common/service.ts';
import type { StoredVersion } from './stored.ts';

/** The documents of a version that are still there, and that its author may hand out. */
export const resourcesOf = (
  service: Service,
  { spec }: Pick<StoredVersion, 'spec'>,
  author: string,
): ProgramResource[] =>
  spec.resources.filter(({ artifactId }) => {
    const artifact = findArtifact(service, artifactId);
    return artifact?.deletedAt === null && [null, author].includes(artifact.ownerId);
  });

/** Participants read the documents of the version that they follow, for as long as they are enrolled. */
export const readsAsParticipant = (
  { database: { sql } }: Service,
  accountId: string,
  { id, ownerId }: Pick<Artifact, 'id' | 'ownerId'>,
): boolean =>
  sql.get`SELECT 1 FROM program_enrolments AS e JOIN program_versions AS v ON v.id = e.version_id
      JOIN programs AS p ON p.id = v.program_id, json_each(v.spec, '$.resources') AS handed
    WHERE e.account_id = ${accountId} AND e.status = 'active'
      AND p.account_id = ${ownerId} AND handed.value ->> 'artifactId' = ${id}` !== undefined;
