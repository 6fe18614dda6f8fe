import type { Translate } from '#lib/core/texts/dictionary.ts';
import { effectiveKind, itemDocuments } from '../items/activityItemReaders.ts';
import { kindBadge } from '../items/presentItem.ts';
import type { ActivityItem } from '../records.ts';

/** What stands over an item: the one document that came with it, its subject, or else its kind. */
export function itemTitle(
  item: Pick<ActivityItem, 'kind' | 'payload' | 'title'>,
  t: Translate,
  documentTitle?: string,
): string {
  const documents = itemDocuments(item);
  // An agent names a document as a file.
  if (documents.length === 1)
    return (documentTitle || (documents[0]?.title ?? '')).replace(/\.md$/, '');
  const title = item.title.trim();
  if (effectiveKind(item) === 'mail') {
    const { subject } = item.payload;
    return title || (typeof subject === 'string' && subject) || t('activity.noSubject');
  }
  return title || kindBadge(item, t).word;
}
