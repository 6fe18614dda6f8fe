import type { AnimationStep } from '../scene.ts';
import { effectAt, endOf, ENTERS, HIDDEN, LEAVES, SHOWN, type ShapeEffect } from './stepEffect.ts';

/** What one forward action plays, or what follows it by itself. */
export interface Build {
  steps: AnimationStep[];
  trigger: 'click' | 'auto';
}

/** The builds that are playing, from the first to before the last. Times are milliseconds. */
export interface StepRun {
  from: number;
  to: number;
  t0: number;
  /** When each build starts, counted from the start of the run. */
  sched: number[];
  total: number;
}

/** A shape, or "<shape>:<paragraph>". */
export type StepTarget = AnimationStep['spid'];

/** Plays the steps of one slide. It has no clock: whoever draws says what time it is. */
export class AnimationSequencer {
  readonly builds: readonly Build[];
  played = 0;
  run: StepRun | undefined;
  readonly #steps = new Map<string, [build: number, step: AnimationStep][]>();

  constructor(steps: readonly AnimationStep[]) {
    this.builds = buildsOf(steps);
    for (const [order, build] of this.builds.entries()) {
      for (const step of build.steps) {
        const name = String(step.spid);
        this.#steps.set(name, [...(this.#steps.get(name) ?? []), [order, step]]);
      }
    }
  }

  get hasAny(): boolean {
    return this.builds.length > 0;
  }

  get pending(): boolean {
    return this.played < this.builds.length;
  }

  get running(): boolean {
    return this.run !== undefined;
  }

  /** Starts what comes next; false while something plays, and when nothing is left. */
  advance(now: number): boolean {
    if (this.run || !this.pending) return false;
    const from = this.played;
    const next = this.builds.findIndex(({ trigger }, at) => at > from && trigger === 'click');
    const to = next < 0 ? this.builds.length : next;
    const sched: number[] = [];
    let total = 0;
    for (const { steps } of this.builds.slice(from, to)) {
      sched.push(total);
      total += Math.max(...steps.map(endOf));
    }
    this.run = { from, to, t0: now, sched, total };
    return true;
  }

  /** Starts the first run, when nothing has played yet. */
  enter(now: number): boolean {
    return this.played === 0 && this.advance(now);
  }

  animating(now: number): boolean {
    if (this.run && now - this.run.t0 >= this.run.total) this.finishRun();
    return this.running;
  }

  finishRun(): void {
    if (this.run) this.played = this.run.to;
    this.run = undefined;
  }

  finishNow(): void {
    this.finishRun();
  }

  playAll(): void {
    this.run = undefined;
    this.played = this.builds.length;
  }

  /** How a shape looks now; nothing for one that has no steps. */
  fxFor(target: StepTarget, now: number): ShapeEffect | undefined {
    const steps = this.stepsFor(target);
    if (steps.length === 0) return undefined;
    let effect = this.committed(target);
    const { run } = this;
    if (!run) return effect;
    for (const [build, step] of steps) {
      if (build < run.from || build >= run.to) continue;
      const start = run.t0 + (run.sched[build - run.from] ?? 0);
      effect = effectAt(step, now - start) ?? effect;
    }
    return effect;
  }

  /** How a shape looks after what has played. */
  committed(target: StepTarget): ShapeEffect {
    const steps = this.stepsFor(target);
    const last = steps.findLast(([build]) => build < this.played)?.[1];
    const isHidden = last ? last.cls === LEAVES : steps[0]?.[1].cls === ENTERS;
    return isHidden ? HIDDEN : SHOWN;
  }

  /** A shape that leaves takes along the paragraphs that came one by one. */
  stepsFor(target: StepTarget): [build: number, step: AnimationStep][] {
    const name = String(target);
    const own = this.#steps.get(name) ?? [];
    const [shape = '', paragraph] = name.split(':');
    if (own.length === 0 || paragraph === undefined) return own;
    const exits = this.#steps.get(shape)?.filter(([, { cls }]) => cls === LEAVES) ?? [];
    return [...own, ...exits].toSorted(([one], [other]) => one - other);
  }
}

function buildsOf(steps: readonly AnimationStep[]): Build[] {
  const builds: Build[] = [];
  for (const step of steps) {
    const last = builds.at(-1);
    if (last && step.trig === 2) last.steps.push(step);
    else builds.push({ steps: [step], trigger: last && step.trig === 1 ? 'auto' : 'click' });
  }
  return builds;
}
