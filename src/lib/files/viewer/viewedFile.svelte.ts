import { untrack } from 'svelte';
import { hasBridge } from '#lib/bridge/access/getBridge.ts';
import type { FileAccessReason } from '#lib/bridge/failures/failure.ts';
import { fileExists } from '#lib/bridge/files/fileOperations.ts';
import {
  readFileRetrying,
  tryWhilePending,
  type Tried,
} from '#lib/bridge/files/readFileRetrying.ts';
import type { ReadText } from '#lib/bridge/files/readText.ts';
import { refusedFile, type ThreadFileFailure } from '#lib/bridge/files/threadFileFailure.ts';
import type { ViewedKind } from '#lib/loading/viewers/viewers.svelte.ts';

/** A file to be shown, and what the page knows of it already. */
export interface AskedFile {
  threadId: string | null;
  path: string;
  kind: ViewedKind;
  known?: FileFacts | undefined;
}

interface FileFacts {
  bytes: number;
  /** In epoch milliseconds; 0 where that is not known. */
  mtimeMs: number;
  /** Of a text alone. */
  text?: string | undefined;
  /** The text ends after so many bytes, and the file goes on. */
  cutAfter?: number | undefined;
}

export type FileState =
  | { phase: 'loading' }
  /** An agent is still to hand it over. */
  | { phase: 'arriving' }
  | { phase: 'unavailable'; retryable: boolean; reason?: FileAccessReason | undefined }
  | (FileFacts & { phase: 'shown' });

/** Reads a file, again whenever another one is asked for; one that changes stays in view meanwhile. */
export function viewedFile(asked: () => AskedFile | undefined) {
  let state = $state.raw<FileState>({ phase: 'loading' });
  let tries = $state(0);
  let shown: string | undefined;

  $effect(() => {
    void tries;
    const file = asked();
    if (!file) return undefined;
    const place = JSON.stringify([file.threadId, file.path, file.kind]);
    if (place !== shown || untrack(() => state.phase !== 'shown')) state = { phase: 'loading' };
    shown = place;
    const leaving = new AbortController();
    const { signal } = leaving;
    const tell = (answer: Tried<FoundFile>) => {
      if (!signal.aborted) state = stateOf(answer);
    };
    find(file, tell, signal).then(tell, (failure: unknown) => {
      console.warn('[file-viewer]', file.path, failure);
      if (!signal.aborted) state = { phase: 'unavailable', retryable: true };
    });
    return () => leaving.abort();
  });

  return {
    get state() {
      return state;
    },
    retry() {
      tries += 1;
    },
  };
}

type FoundFile = FileFacts & { ok: true };

async function find(
  { threadId, path, kind, known }: AskedFile,
  onLater: (answer: Tried<FoundFile>) => void,
  signal: AbortSignal,
): Promise<Tried<FoundFile>> {
  if (known && (kind !== 'text' || known.text !== undefined)) return { ok: true, ...known };
  if (!hasBridge()) throw new Error('bridge unavailable');
  if (kind !== 'text') {
    return tryWhilePending(() => factsOf(path, threadId), onLater, { signal });
  }
  const found = (answer: Tried<ReadText>): Tried<FoundFile> => {
    if (!answer.ok) return answer;
    const { content, bytes, mtimeMs, truncated } = answer;
    const cutAfter = truncated ? bytes : undefined;
    return { ok: true, bytes, mtimeMs, ...known, text: content, cutAfter };
  };
  const options = { threadId, signal };
  return found(await readFileRetrying(path, (answer) => onLater(found(answer)), options));
}

/** What is no text is loaded by the element that shows it. */
async function factsOf(
  path: string,
  threadId: string | null,
): Promise<FoundFile | ThreadFileFailure> {
  const state = await fileExists(path, threadId);
  if (state.ok && state.exists) return { ok: true, bytes: state.bytes, mtimeMs: state.mtimeMs };
  if (state.reason) return refusedFile(state.reason);
  return state.ok ? { ok: false, error: 'file not found' } : { ...state, retryable: true };
}

function stateOf(answer: Tried<FoundFile>): FileState {
  if (answer.ok) return { ...answer, phase: 'shown' };
  const { pending, retryable, reason } = answer;
  return pending ? { phase: 'arriving' } : { phase: 'unavailable', retryable, reason };
}
