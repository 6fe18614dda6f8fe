import { t } from '#lib/core/translate.svelte.ts';
import type { ArtifactPageLoad } from './loadArtifactPage.ts';

/** Why an artefact is not there; undefined when it is. */
export function failureSentence({
  failure,
  retryAfterSeconds: n,
}: Pick<ArtifactPageLoad, 'failure' | 'retryAfterSeconds'>): string | undefined {
  if (failure === null) return undefined;
  if (failure === 'absent') return t('artifactPage.notFound');
  if (failure === 'unreachable') return t('artifactPage.unreachable');
  return n === null ? t('artifactPage.rateLimited') : t('artifactPage.rateLimitedIn', { n });
}
