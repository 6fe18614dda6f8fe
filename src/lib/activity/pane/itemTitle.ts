import { pageZone } from '#lib/bridge/loads/zone.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { currentLocale } from '#lib/core/translate.svelte.ts';
import {
  effectiveKind,
  itemDocuments,
  mailMoves,
  synthesisTitle,
} from '../items/activityItemReaders.ts';
import { kindBadge } from '../items/presentItem.ts';
import type { ActivityItem } from '../records.ts';

interface Known {
  /** Of the one document that came with it. */
  documentTitle?: string | undefined;
  /** Of the mail that it is. */
  subject?: string | undefined;
}

/** What stands over an item: the one document that came with it, its subject, or else its kind. */
export function itemTitle(
  item: Pick<ActivityItem, 'kind' | 'payload' | 'title'>,
  t: Translate,
  { documentTitle, subject }: Known = {},
): string {
  const documents = itemDocuments(item);
  // An agent names a document as a file.
  if (documents.length === 1)
    return (documentTitle || (documents[0]?.title ?? '')).replace(/\.md$/, '');
  const title = item.title.trim();
  if (item.kind === 'mail_draft' || effectiveKind(item) === 'mail') {
    const { subject: told } = item.payload;
    return subject || title || (typeof told === 'string' && told) || t('activity.noSubject');
  }
  const moved = mailMoves(item);
  if (moved) {
    const { count: n, moves } = moved;
    return n > 1 ? t('activity.movedMany', { n }) : moves[0]?.subject || t('activity.noSubject');
  }
  const summed = item.kind === 'synthesis' && synthesisTitle(item, t, currentLocale(), pageZone());
  return summed || title || kindBadge(item, t).word;
}
