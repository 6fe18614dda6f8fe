import * as v from 'valibot';
import { coalesce } from '#lib/bridge/access/sharedRuns.ts';
import { quoteEtag } from '#lib/bridge/api/etag.ts';
import type { CommentAnchor } from '#lib/bridge/wire/anchors.ts';
import {
  COMMENT_PAGE_MAX,
  commentListSchema,
  commentSchema,
  handoverResultSchema,
  type CommentRecord,
  type ImportedComment,
} from '#lib/bridge/wire/comments.ts';
import { jsonIn } from '#lib/core/jsonIn.ts';
import type { CommentsOutbox, OutboxEntry } from './commentsOutbox.ts';

/** What comments are about. */
export interface CommentsTarget {
  kind: 'artifact';
  id: string;
}

export type Mentioned =
  { kind: 'person'; id: string; name: string } | { kind: 'agent'; name: string };

export type AgentHandOver = NonNullable<v.InferOutput<typeof handoverResultSchema>>;

export interface CommentsState {
  comments: readonly CommentRecord[];
  /** Written here, and not taken by the service yet. */
  pending: readonly OutboxEntry[];
  canComment: boolean;
  loaded: boolean;
  /** The last reading failed: there may be others by now. */
  stale: boolean;
  /** What became of calls to the agent, by thread. */
  handOvers: ReadonlyMap<string, AgentHandOver>;
}

export interface CommentsOptions {
  apiBase?: string;
  target: CommentsTarget;
  fetch: typeof fetch;
  outbox: CommentsOutbox;
  initial?: Pick<CommentsState, 'comments' | 'canComment'>;
  newId?: () => string;
  now?: () => Date;
  /** The account of who writes here: only their unsent comments are shown and sent. */
  writer?: string;
}

export interface CommentsStore {
  readonly state: CommentsState;
  subscribe(listener: (state: CommentsState) => void): () => void;
  refresh(): Promise<void>;
  /** With a `clientId` of its own, whoever writes it can find it again. */
  add(
    body: string,
    anchor: CommentAnchor | null,
    mentions?: readonly Mentioned[],
    clientId?: string,
  ): Promise<void>;
  reply(parentId: string, body: string, mentions?: readonly Mentioned[]): Promise<void>;
  /** These two throw `CommentsRefused`. */
  setResolved(id: string, resolved: boolean): Promise<void>;
  remove(id: string): Promise<void>;
  reanchor(
    id: string,
    anchor: CommentAnchor,
    baseEtag: string,
  ): Promise<'held' | 'stale' | 'offline' | 'refused'>;
  importFromFile(comments: readonly ImportedComment[]): Promise<boolean>;
  /** Sends what has not been sent. */
  flush(): Promise<void>;
  dismiss(clientId: string): void;
}

/** The service has refused to change a comment. */
export class CommentsRefused extends Error {
  override name = 'CommentsRefused';
  readonly status: number;
  readonly reason: string | null;

  constructor(status: number, reason: string | null) {
    super(`comment refused: HTTP ${status}${reason === null ? '' : ` (${reason})`}`);
    this.status = status;
    this.reason = reason;
  }
}

const JSON_BODY = { 'Content-Type': 'application/json' };

/** The comments on one thing, as everybody around it reads and writes them. */
export function createCommentsStore(options: CommentsOptions): CommentsStore {
  const { target, fetch, outbox, initial, writer } = options;
  const { newId = () => crypto.randomUUID(), now = () => new Date() } = options;
  const apiBase = (options.apiBase ?? '').replace(/\/+$/, '');
  const base = `${apiBase}/v1/library-artifacts/${encodeURIComponent(target.id)}/comments`;
  const key = target.id;
  const addressOf = (id: string) => `${base}/${encodeURIComponent(id)}`;
  const listeners = new Set<(state: CommentsState) => void>();
  let listEtag: string | null = null;
  /** Moves with each change that is made here: a list that was asked for before may not know of it. */
  let changesHere = 0;

  const unsent = () => {
    const entries = outbox.entries(key);
    return writer === undefined ? entries : entries.filter((entry) => entry.writer === writer);
  };

  let state: CommentsState = {
    comments: initial?.comments ?? [],
    pending: unsent(),
    canComment: initial?.canComment ?? false,
    loaded: initial !== undefined,
    stale: false,
    handOvers: new Map(),
  };

  const change = (changes: Partial<CommentsState>) => {
    state = { ...state, ...changes };
    for (const tell of listeners) tell(state);
  };

  const changeHere = (changes: Partial<CommentsState>) => {
    changesHere += 1;
    change(changes);
  };

  const replace = (comment: CommentRecord) =>
    changeHere({
      comments: state.comments.map((held) => (held.id === comment.id ? comment : held)),
    });

  const forgetHandOver = (threadId: string) => {
    const handOvers = new Map(state.handOvers);
    handOvers.delete(threadId);
    return handOvers;
  };

  const send = (
    method: string,
    address: string,
    body?: unknown,
    headers: HeadersInit = JSON_BODY,
  ) =>
    fetch(address, { method, headers, ...(body !== undefined && { body: JSON.stringify(body) }) });

  /** A list read in part must not count as known: the next answer could say that nothing has changed. */
  const readAll = async () => {
    const first = await fetch(`${base}?limit=${COMMENT_PAGE_MAX}`, {
      headers: listEtag === null ? {} : { 'If-None-Match': listEtag },
    });
    if (first.status === 304) return {};
    const comments: CommentRecord[] = [];
    for (let answer = first; ;) {
      if (!answer.ok) throw new CommentsRefused(answer.status, null);
      const page = v.parse(commentListSchema, await answer.json());
      comments.push(...page.comments);
      if (page.next === null) {
        listEtag = first.headers.get('ETag');
        return { comments, canComment: page.canComment };
      }
      const after = encodeURIComponent(page.next);
      answer = await fetch(`${base}?limit=${COMMENT_PAGE_MAX}&after=${after}`);
    }
  };

  /** One after the other: an older list that comes later would take away what is new. */
  const refresh = coalesce(async () => {
    const before = changesHere;
    try {
      const read = await readAll();
      if (changesHere === before) {
        change({ ...read, loaded: true, stale: false, pending: unsent() });
      } else {
        listEtag = null;
        void refresh();
      }
    } catch (error) {
      console.warn('[comments] the list could not be read:', error);
      change({ stale: true });
    }
  });

  const write = async (
    body: string,
    mentions: readonly Mentioned[],
    place: { anchor: CommentAnchor | null; parentId?: string },
    clientId = newId(),
  ) => {
    const named = mentions.map((one) =>
      one.kind === 'person' ? { kind: one.kind, id: one.id } : { kind: one.kind },
    );
    const entry: OutboxEntry = {
      artifactId: key,
      create: { clientId, body, mentions: named, ...place },
      writtenAt: now().toISOString(),
      ...(mentions.length > 0 && { mentionNames: mentions.map(({ name }) => name) }),
      ...(writer !== undefined && { writer }),
    };
    outbox.put(entry);
    const { parentId } = place;
    change({
      pending: unsent(),
      ...(parentId !== undefined && { handOvers: forgetHandOver(parentId) }),
    });
    await sendEntry(entry);
  };

  const sendEntry = async (entry: OutboxEntry) => {
    const { create } = entry;
    const answer = await send('POST', base, create).catch(() => null);
    // Without the network, or with a service in trouble, it waits.
    if (!answer || answer.status >= 500) return;
    if (answer.ok) return keep(create.clientId, await answer.json());
    const refused = { status: answer.status, reason: await reasonOf(answer) };
    outbox.put({ ...entry, refused });
    change({ pending: unsent() });
  };

  const keep = (clientId: string, answer: unknown) => {
    const comment = v.parse(commentSchema, answer);
    const called = v.safeParse(v.object({ agent: handoverResultSchema }), answer);
    const threadId = comment.parentId ?? comment.id;
    const handOvers = new Map(state.handOvers);
    if (called.success && called.output.agent) handOvers.set(threadId, called.output.agent);
    outbox.drop(key, clientId);
    const others = state.comments.filter(({ id }) => id !== comment.id);
    changeHere({ comments: [...others, comment], pending: unsent(), handOvers });
  };

  return {
    get state() {
      return state;
    },
    subscribe(listener) {
      listeners.add(listener);
      listener(state);
      return () => listeners.delete(listener);
    },
    refresh,
    add: (body, anchor, mentions = [], clientId) => write(body, mentions, { anchor }, clientId),
    reply: (parentId, body, mentions = []) => write(body, mentions, { anchor: null, parentId }),
    async setResolved(id, resolved) {
      const status = resolved ? 'resolved' : 'open';
      const answer = await send('PATCH', addressOf(id), { status });
      if (!answer.ok) throw new CommentsRefused(answer.status, await reasonOf(answer));
      replace(v.parse(commentSchema, await answer.json()));
    },
    async remove(id) {
      const answer = await send('DELETE', addressOf(id));
      if (!answer.ok && answer.status !== 404) {
        throw new CommentsRefused(answer.status, await reasonOf(answer));
      }
      const comments = state.comments.filter((one) => one.id !== id && one.parentId !== id);
      changeHere({ comments, handOvers: forgetHandOver(id) });
    },
    async reanchor(id, anchor, baseEtag) {
      const etag = state.comments.find((comment) => comment.id === id)?.etag;
      if (etag === undefined) return 'refused';
      const headers = { ...JSON_BODY, 'If-Match': quoteEtag(etag) };
      const body = { anchor, baseEtag };
      const answer = await send('PATCH', addressOf(id), body, headers).catch(() => null);
      if (!answer || answer.status >= 500) return 'offline';
      if (answer.status === 412) {
        await refresh();
        return 'stale';
      }
      if (!answer.ok) return 'refused';
      replace(v.parse(commentSchema, await answer.json()));
      return 'held';
    },
    async importFromFile(comments) {
      for (let from = 0; from < comments.length; from += COMMENT_PAGE_MAX) {
        const batch = comments.slice(from, from + COMMENT_PAGE_MAX);
        const answer = await send('POST', `${base}/import`, { comments: batch }).catch(() => null);
        if (!answer?.ok) return false;
      }
      if (comments.length > 0) await refresh();
      return true;
    },
    async flush() {
      for (const entry of unsent()) if (!entry.refused) await sendEntry(entry);
    },
    dismiss(clientId) {
      outbox.drop(key, clientId);
      change({ pending: unsent() });
    },
  };
}

async function reasonOf(answer: Response): Promise<string | null> {
  const body = jsonIn(await answer.text().catch(() => ''));
  return v.is(v.object({ reason: v.string() }), body) ? body.reason : null;
}
