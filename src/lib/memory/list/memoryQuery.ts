import { withQuery } from '#lib/core/routes/address.ts';
import { memoryHref } from '#lib/core/routes/knowledge.ts';
import type { MemoryListData } from '../loadMemoryListPage.ts';

/** The list as it is, after the question whether to erase it. */
export const listWithoutDialog = ({ type, q, start }: MemoryListData) =>
  withQuery(memoryHref(), { type, q, start: start || null });

/** The same list, with that question over it. */
export const eraseAllHref = () => withQuery(memoryHref(), { erase: 'all' });
