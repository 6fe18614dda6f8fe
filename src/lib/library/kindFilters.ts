import type { ArtifactKind } from '#lib/artifacts/kinds.ts';
import type { PlainTextKey } from '#lib/core/texts/dictionary.ts';

export type KindFilter = 'all' | Exclude<ArtifactKind, 'model3d' | 'm365_link'>;

/** What a list can be narrowed to, in the order in which it is offered. */
export const KIND_FILTERS: readonly { value: KindFilter; key: PlainTextKey }[] = [
  { value: 'all', key: 'artifacts.filterAll' },
  { value: 'dvp', key: 'artifacts.filterPresentations' },
  { value: 'dvf', key: 'artifacts.filterFlows' },
  { value: 'repo', key: 'artifacts.filterRepos' },
  { value: 'document', key: 'artifacts.filterDocuments' },
  { value: 'image', key: 'artifacts.filterImages' },
  { value: 'dvg', key: 'artifacts.filterSketches' },
  { value: 'html', key: 'artifacts.filterWebPages' },
  { value: 'video', key: 'artifacts.filterVideos' },
  { value: 'audio', key: 'artifacts.filterAudios' },
];

/** The kind that an address asks for; null for all, and for what is no filter. */
export function kindFilterOf(value: string | null): Exclude<KindFilter, 'all'> | null {
  const filter = KIND_FILTERS.find((one) => one.value === value)?.value ?? 'all';
  return filter === 'all' ? null : filter;
}
