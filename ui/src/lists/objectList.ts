import { getContext, setContext } from 'svelte';
import type { ListSelection } from './listSelection.ts';

export const OBJECT_LIST_CONTEXT = Symbol('object-list');

/** What a list of objects tells its rows and its head. */
export interface ObjectListContext {
  readonly reading: 'compare' | 'enter';
  /** Present when rows can be chosen. */
  readonly selection: ListSelection | undefined;
  readonly quiet: boolean;
  readonly oneLine: boolean;
  readonly unreadLabel: string | undefined;
  /** How many columns the caller has laid out. */
  readonly tracks: number;
}

export function setObjectList(list: ObjectListContext): void {
  setContext(OBJECT_LIST_CONTEXT, list);
}

/** A row may also stand by itself. */
export function objectList(): ObjectListContext {
  return getContext<ObjectListContext | undefined>(OBJECT_LIST_CONTEXT) ?? ALONE;
}

const ALONE: ObjectListContext = {
  reading: 'compare',
  selection: undefined,
  quiet: false,
  oneLine: false,
  unreadLabel: undefined,
  tracks: 0,
};
