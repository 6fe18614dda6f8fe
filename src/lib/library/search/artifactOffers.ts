import { bringKindNames } from '#lib/artifacts/kindNames.ts';
import { ARTIFACT_KIND_LABELS } from '#lib/artifacts/kinds.ts';
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { artifactHref } from '#lib/core/routes/library.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import type { OfferSource } from '#lib/loading/paletteSources.ts';

const MOST_FOUND = 6;

/** The palette finds files by their titles and by what stands in them. */
export const artifactOffers: OfferSource = async (q, signal) => {
  if (q.trim() === '' || !hasBridge()) return [];
  const [{ rows }] = await Promise.all([
    getBridge().invoke('artifact:list', { q, limit: MOST_FOUND }, { signal }),
    bringKindNames(),
  ]);
  return rows.map(({ artifactId, kind, title }) => {
    const kindName = ARTIFACT_KIND_LABELS.get(kind);
    return {
      id: `artifact:${artifactId}`,
      group: 'artifact',
      label: title,
      ...(kindName && { detail: translate(kindName) }),
      href: artifactHref(bareArtifactId(artifactId)),
    };
  });
};
