import { withQuery } from './address.ts';

export const knowledgeHref = () => '/knowledge';
export const knowledgeBaseHref = (baseId: string) => `/knowledge/${encodeURIComponent(baseId)}`;

/** The same with one of its files in sight, and what is cited of it. */
export const knowledgeSourceHref = (baseId: string, sourceId: string, passageId?: number) =>
  withQuery(knowledgeBaseHref(baseId), { source: sourceId, passage: passageId });

/** What the agents remember. */
export const memoryHref = () => '/memory';
/** What agents propose, and the person decides. */
export const memoryProposalsHref = () => '/memory?view=to-confirm';
export const newMemoryHref = () => '/memory/new';
/** Where it is taken along as files, and brought back. */
export const memoryTransferHref = () => '/memory/transfer';
export const memoryItemHref = (memoryId: string) => `/memory/${encodeURIComponent(memoryId)}`;

export const skillsHref = () => '/skills';
