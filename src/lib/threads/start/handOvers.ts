import type { ComposerDraft } from '../composer/composerDraft.svelte.ts';
import type { StartSettings } from './startSettings.ts';

/** What a new thread's page sends as soon as it is open. */
export interface FirstRequest {
  request: string;
  /** Picked, but not uploaded yet. */
  files?: readonly File[];
  /** The id of an artefact to work on. */
  attach?: string;
}

const settings = createHandOver<StartSettings>();
const firstRequest = createHandOver<FirstRequest>();
const typing = createHandOver<ComposerDraft>();

/** Leaves the settings of the start screen for the composer of the new thread. */
export const handOverStartSettings = settings.leave;
export const takeStartSettings = settings.take;

/** Leaves the composer in which somebody types on until the page of the new thread is there. */
export const handOverTyping = typing.leave;
export const takeTyping = typing.take;

export function handOverFirstRequest(
  threadId: string,
  request: string,
  { files = [], attach }: Omit<FirstRequest, 'request'> = {},
): void {
  firstRequest.leave(threadId, {
    request,
    ...(files.length > 0 && { files }),
    ...(attach !== undefined && { attach }),
  });
}
export const takeFirstRequest = firstRequest.take;

let pending: readonly unknown[] = [];

/** Keeps a copy of a list for whoever asks first. */
export function stashPendingList(list: readonly unknown[]): void {
  pending = [...list];
}

export function takePendingList(): readonly unknown[] {
  const list = pending;
  pending = [];
  return list;
}

/** One slot, from one page to that of a thread; only that thread's page empties it. */
function createHandOver<Content>() {
  let slot: { threadId: string; content: Content } | null = null;
  return {
    leave(threadId: string, content: Content): void {
      slot = { threadId, content };
    },
    take(threadId: string): Content | null {
      if (slot?.threadId !== threadId) return null;
      const { content } = slot;
      slot = null;
      return content;
    },
  };
}
