import type { FlowJson } from '@dovrane/engines/lessons/together/flow.ts';
import type { Proposal } from '@dovrane/engines/lessons/together/proposals.ts';
import type { Revision, RevisionPart } from '@dovrane/engines/lessons/together/revisions.ts';
import type { PendingRevision } from '#lib/artifacts/stage.ts';
import { t } from '#lib/core/translate.svelte.ts';

/** A change that somebody has recorded, for the list beside the text. */
export function rowOf(
  { id, author, authorId, kind, parts }: Revision,
  flow: FlowJson,
): PendingRevision {
  const wordsOf = (wanted: RevisionPart['kind']) =>
    parts.flatMap((part) => (part.kind === wanted && part.text ? part.text : [])).join(' ');
  const [added, deleted] = [wordsOf('insert'), wordsOf('delete')];
  const [isNew, isGone] = [
    parts.some((part) => part.kind === 'insert'),
    parts.some((part) => part.kind === 'delete'),
  ];
  // Who begins a new line takes the rest of the old one along.
  const label =
    isNew && isGone
      ? added === deleted
        ? t('lessonReview.parted')
        : t('lessonReview.replaced')
      : t(isNew ? 'lessonReview.added' : 'lessonReview.deleted');
  const text = isNew && isGone && added !== deleted ? `${deleted} → ${added}` : added || deleted;
  return {
    id,
    tone: isNew ? 'insert' : 'delete',
    kindLabel: label,
    author: authorOf(author, authorId, kind),
    ...(text && { text }),
    locator: locatorOf(parts[0]?.section ?? 0, flow),
  };
}

/** What somebody suggests who may not write. `section` is where it stands; nothing when its place is gone. `me` reads it. */
export function rowOfProposal(
  { id, author, authorId, kind, gone, put }: Proposal,
  section: number | undefined,
  flow: FlowJson,
  me: string,
): PendingRevision {
  return {
    id,
    isOwn: authorId === me && kind !== 'agent',
    tone: put ? 'insert' : 'delete',
    kindLabel: t(section === undefined ? 'lessonReview.placeGone' : 'lessonReview.suggested'),
    author: authorOf(author, authorId, kind),
    text: gone && put ? `${gone} → ${put}` : gone || put,
    ...(section !== undefined && { locator: locatorOf(section, flow) }),
  };
}

const authorOf = (name: string, id: string, kind: Revision['kind']): PendingRevision['author'] => ({
  name,
  ...(id && { id }),
  ...(kind === 'agent' && { kind }),
});

function locatorOf(section: number, { sections }: FlowJson): PendingRevision['locator'] {
  const title = sections[section]?.['title'];
  return {
    label: `${section + 1}. ${typeof title === 'string' ? title : ''}`,
    title: t('lessonReview.goto'),
    navigable: true,
  };
}
