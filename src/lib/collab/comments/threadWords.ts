import type { Comment } from '@dovrane/ui';
import { BridgeError } from '#lib/bridge/failures/bridgeError.ts';
import { failureFromProblem } from '#lib/bridge/failures/failure.ts';
import type { CommentAnchor } from '#lib/bridge/wire/anchors.ts';
import { isOrphan, type AnchorResolver } from '../anchorResolver.ts';
import { CommentsRefused, type AgentHandOver } from '../commentsStore.ts';
import type { ThreadEntry } from '../commentThreads.ts';
import { presenceColorOf, presenceInitials } from '../presence.ts';
import type { CollabWord, CollabWords } from '../words.ts';

/** What a thread is about, as people read it; nothing when it is about the whole. */
export function aboutOf(
  anchors: AnchorResolver,
  { anchor, date }: Pick<ThreadEntry, 'anchor' | 'date'>,
  words: CollabWords,
) {
  if (!anchor) return undefined;
  const where = [anchors.whereOf?.(anchor), anchors.sinceOf?.(anchor, date)];
  return {
    quote: quoteIn(anchor) || anchors.quoteOf?.(anchor),
    where: where.filter(Boolean).join(' · ') || undefined,
    gone: isOrphan(anchors, anchor) ? (anchors.words?.().orphan ?? words('cmOrphan')) : undefined,
  };
}

const quoteIn = (anchor: CommentAnchor) => ('quote' in anchor ? anchor.quote : undefined);

type Said = Pick<
  ThreadEntry,
  'id' | 'author' | 'fromFile' | 'date' | 'text' | 'mentions' | 'pending'
>;

/** `dismiss` takes away what the service has refused. */
export function commentOf(
  said: Said,
  words: CollabWords,
  dismiss: (() => void) | undefined,
): Comment {
  const { id, author, fromFile, date, text, mentions, pending } = said;
  return {
    id,
    author: {
      name: author || words('cmAnonymous'),
      initials: presenceInitials(author),
      color: presenceColorOf(author),
    },
    date,
    text,
    mentions: mentions.map((name) => name || words('cmMentionGone')),
    origin: fromFile ? words('cmFromFile') : undefined,
    state: dismiss
      ? {
          text: words('cmRefused'),
          tone: 'bad',
          act: { label: words('cmDismiss'), onclick: dismiss },
        }
      : pending
        ? { text: words('cmPending'), tone: 'waiting' }
        : undefined,
  };
}

const NOT_CALLED = {
  agent_no_thread: 'cmAgentNoThread',
  agent_not_a_writer: 'cmAgentNotAWriter',
  agent_failed: 'cmAgentFailed',
} as const satisfies Record<string, CollabWord>;

/** What became of the call to the agent. */
export function handOverWords(handOver: AgentHandOver, words: CollabWords): string {
  return words(handOver.handedOver ? 'cmAgentHandedOver' : NOT_CALLED[handOver.reason]);
}

/** What the store throws, as a failure that people are told of. */
export function commentFailure(thrown: unknown): BridgeError {
  if (thrown instanceof CommentsRefused) {
    return new BridgeError(failureFromProblem({ status: thrown.status }));
  }
  return new BridgeError({ kind: 'network', message: String(thrown) });
}
