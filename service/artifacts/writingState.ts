import * as v from 'valibot';
import type { FollowedRun } from '../area/followed.ts';
import type { Service } from '../common/service.ts';
import { changeArtifact, findArtifact, tellArtifact, type Artifact } from './artifacts.ts';

/** An artefact that a run writes stands as the run does: it is built, waits for an answer, or was left. */
export function followRun(service: Service, { id: runId, state }: FollowedRun): void {
  const { sql } = service.database;
  const rows = sql.all`SELECT id FROM artifacts
    WHERE writing_run_id = ${runId} AND writing IS NOT NULL`;
  const writing = STATES[state];
  for (const { id } of v.parse(v.array(v.object({ id: v.string() })), rows)) {
    const artifact = findArtifact(service, id);
    if (!artifact || artifact.writing === writing) continue;
    if (state === 'over') {
      sql.run`UPDATE artifact_versions SET unfinished = 1
        WHERE artifact_id = ${id} AND version = ${artifact.headVersion}`;
    }
    setWriting(service, artifact, { writing });
  }
}

const STATES = { working: 'building', waiting: 'waiting', over: 'interrupted' } as const;

export function setWriting(
  service: Service,
  artifact: Artifact,
  change: Pick<Artifact, 'writing'> & Partial<Artifact>,
): void {
  const changed = { ...artifact, ...change };
  changeArtifact(service, changed);
  tellArtifact(service, changed);
}
