import type { ArtifactRecord } from '#lib/artifacts/records.ts';
import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import { gatherPages } from '#lib/loading/paging.ts';

/** A document that can be taken into a conversation. */
export interface PickerDocument {
  id: string;
  title: string;
  /** When it was changed last, in epoch milliseconds. */
  at: number;
}

const MOST_OFFERED = 500;
const LARGEST_PAGE = 200;

export async function readNewestDocuments(bridge: RouteBridge): Promise<PickerDocument[]> {
  const newest = { kind: 'document', sort: 'recent', dir: 'desc' } as const;
  const { rows } = await gatherPages(
    (limit, after) => bridge.invoke('artifact:list', { ...newest, limit, ...(after && { after }) }),
    MOST_OFFERED,
    LARGEST_PAGE,
  );
  return documentsByRecency(rows);
}

type Listed = Pick<ArtifactRecord, 'kind' | 'artifactId' | 'title' | 'updatedAt' | 'createdAt'>;

export function documentsByRecency(rows: readonly Listed[]): PickerDocument[] {
  return rows
    .filter(({ kind }) => kind === 'document')
    .map((row) => ({ id: row.artifactId, title: row.title, at: row.updatedAt ?? row.createdAt }))
    .toSorted((one, other) => other.at - one.at);
}
