import type { Service } from '../common/service.ts';

/** Whoever had the first account here writes its blog. */
export const isBlogAdmin = ({ accounts }: Service, accountId: string): boolean =>
  accounts.all()[0]?.id === accountId;
