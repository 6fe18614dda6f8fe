import type {
  ArtifactAuthor,
  ArtifactHistoryEvent,
  Grantee,
  SharePermission,
} from '#lib/artifacts/records.ts';
import type { PlainTextKey, Translate } from '#lib/core/texts/dictionary.ts';

const TIERS: Readonly<Record<SharePermission, PlainTextKey>> = {
  viewer: 'artifacts.tierViewer',
  commenter: 'artifacts.tierCommenter',
  suggester: 'artifacts.tierSuggester',
  editor: 'artifacts.tierEditor',
};

/** What somebody may do with what was shared with them. */
export function rightLabelKey(permission: string): PlainTextKey {
  const known: Readonly<Record<string, PlainTextKey | undefined>> = TIERS;
  return known[permission] ?? TIERS.viewer;
}

/** Whom something is shared with. */
export function granteeLabel(grantee: Grantee, t: Translate): string {
  if (grantee.kind === 'link') return t('library.publicLink');
  return grantee.kind === 'domain' ? grantee.domain : grantee.name;
}

export function activityAuthorLabel(author: ArtifactAuthor | null, t: Translate): string | null {
  if (!author) return null;
  return author.kind === 'person' ? author.name : t('library.agent');
}

/** What happened to an artefact, in a sentence. */
export function activitySentence(event: ArtifactHistoryEvent, t: Translate): string {
  switch (event.kind) {
    case 'version':
      return t('library.versionN', { n: event.version });
    case 'shared':
    case 'share_changed': {
      const about = {
        who: granteeLabel(event.grantee, t),
        right: t(rightLabelKey(event.permission)),
      };
      return event.kind === 'shared'
        ? t('library.activityShared', about)
        : t('library.activityShareChanged', about);
    }
    case 'revoked':
      return t('library.activityRevoked', { who: granteeLabel(event.grantee, t) });
    case 'renamed':
      return t('library.activityRenamed', { from: event.from, to: event.to });
    case 'moved':
      return t('library.activityMoved', {
        from: event.from?.name ?? t('library.root'),
        to: event.to?.name ?? t('library.root'),
      });
  }
}
