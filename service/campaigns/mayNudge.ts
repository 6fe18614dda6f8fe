import type { Service } from '../common/service.ts';

/** Nobody is reminded more often. */
const REST = 2 * 24 * 60 * 60 * 1000;

export const mayNudge = ({ clock }: Service, nudgedAt: number | null): boolean =>
  nudgedAt === null || clock.now() - nudgedAt >= REST;
