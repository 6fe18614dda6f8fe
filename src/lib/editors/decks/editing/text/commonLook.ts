/*
 * Folds the looks of several runs into one that keeps a member just where the runs agree.
 */
import type { SceneRun } from '@dovrane/engines/deck/scene.ts';

/** What letters look like; a member is missing where they differ. */
export type CommonLook = {
  [Member in 'b' | 'i' | 'u' | 's' | 'sz' | 'f' | 'c' | 'hl']?: SceneRun[Member] | undefined;
};

const same = <Value>(one: Value, other: Value) => (one === other ? one : undefined);

/**
 * Without a starting value an empty list throws; once sizes 18 and 20 gave undefined, a later 18
 * can't bring it back.
 */
export const commonLook = (runs: readonly CommonLook[]): CommonLook =>
  runs.reduce((common, run) => ({
    b: same(common.b, run.b),
    i: same(common.i, run.i),
    u: same(common.u, run.u),
    s: same(common.s, run.s),
    sz: same(common.sz, run.sz),
    f: same(common.f, run.f),
    c: same(common.c, run.c),
    hl: same(common.hl, run.hl),
  }));
