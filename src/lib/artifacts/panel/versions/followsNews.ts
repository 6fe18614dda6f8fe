import type { AgentEvent } from '#lib/bridge/runs/agentEvents.ts';
import { bareArtifactId, type ArtifactId } from '#lib/bridge/wire/identifiers.ts';

/** That somebody has made a new version. */
export interface VersionNews {
  version: number | null;
  /** An older version was put back. */
  restored?: boolean;
  /** The version from which it was made, when that was not the newest. */
  branchedFrom?: number | null;
}

/** Whether whoever looks at an older version moves on to the new one; null stands for the newest. */
export function followsNews(shown: number | null, news: VersionNews): boolean {
  const { version, restored = false, branchedFrom = null } = news;
  if (version === null) return false;
  if (shown === null || restored || branchedFrom === shown) return true;
  return shown >= version - 1;
}

const TYPES = ['artifact.updated', 'artifact.snapshot', 'artifact.restored'];

/** What a run tells of an artefact; undefined when it is about something else. */
export function versionNewsOf(event: AgentEvent, id: ArtifactId): VersionNews | undefined {
  const { artifactId, toVersion, version, restoreKind, diffSummary } = event.payload;
  const isIt = typeof artifactId === 'string' && bareArtifactId(artifactId) === bareArtifactId(id);
  if (!isIt || !event.agentId || !TYPES.includes(event.eventType)) return undefined;
  const { branched, fromVersion } = Object(diffSummary);
  const isRestored = event.eventType === 'artifact.restored' && restoreKind === 'version';
  return {
    version: numberOf(isRestored ? version : (toVersion ?? version)),
    restored: isRestored,
    branchedFrom: branched === true ? numberOf(fromVersion) : null,
  };
}

const numberOf = (value: unknown) => (typeof value === 'number' ? value : null);
