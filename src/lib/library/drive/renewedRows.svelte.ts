import type { ArtifactRecord } from '#lib/artifacts/records.ts';
import { coalesce } from '#lib/bridge/access/sharedRuns.ts';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { onLive } from '#lib/bridge/live/hub.ts';
import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';

/**
 * The rows of a list as they are now: each change of an artefact reads that one again. The order stays as the person
 * has it before them, until the list itself is read anew.
 */
export function renewedRows(listed: () => readonly ArtifactRecord[]) {
  let renewed = $state.raw<{
    of: readonly ArtifactRecord[];
    records: ReadonlyMap<string, ArtifactRecord>;
  }>({ of: [], records: new Map() });
  const readers = new Map<string, () => Promise<void>>();

  const records = $derived(renewed.of === listed() ? renewed.records : new Map<string, never>());
  const rows = $derived(listed().map((row) => records.get(row.artifactId) ?? row));

  /** Takes over what somebody knows already, such as a new name. */
  function renew(artifactId: string, news: Partial<ArtifactRecord>): void {
    const row = rows.find((one) => bareArtifactId(one.artifactId) === bareArtifactId(artifactId));
    if (!row) return;
    const next = new Map<string, ArtifactRecord>(records);
    renewed = { of: listed(), records: next.set(row.artifactId, { ...row, ...news }) };
  }

  async function read(artifactId: string): Promise<void> {
    try {
      const record = await getBridge().invoke('artifact:get', { artifactId });
      const { title, headVersion, updatedAt, sizeBytes, fileCount, pinned } = record;
      renew(artifactId, { title, headVersion, updatedAt, sizeBytes, fileCount, pinned });
    } catch {
      // It is gone, or no longer the person's: the list is told so, and read again.
    }
  }

  $effect(() =>
    onLive('artifact.changed', ({ artifactId }) => {
      if (!rows.some((row) => bareArtifactId(row.artifactId) === artifactId)) return;
      const reader = readers.get(artifactId) ?? coalesce(() => read(artifactId));
      readers.set(artifactId, reader);
      void reader();
    }),
  );

  return {
    get rows() {
      return rows;
    },
    renew,
  };
}
