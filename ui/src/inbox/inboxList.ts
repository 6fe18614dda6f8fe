import { getContext, setContext } from 'svelte';
import type { ListSelection } from '../lists/listSelection.ts';

export const INBOX_LIST_CONTEXT = Symbol('inbox-list');

export interface InboxListContext {
  /** Present when rows can be chosen. */
  readonly selection: ListSelection | undefined;
}

export function setInboxList(list: InboxListContext): void {
  setContext(INBOX_LIST_CONTEXT, list);
}

/** A row may also stand by itself. */
export function inboxList(): InboxListContext {
  return getContext<InboxListContext | undefined>(INBOX_LIST_CONTEXT) ?? { selection: undefined };
}
