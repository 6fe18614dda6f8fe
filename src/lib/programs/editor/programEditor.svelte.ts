import { MOST_TRACKS, type TrackMethod } from '@dovrane/engines/goals/contract.ts';
import { keepKeys } from '@dovrane/engines/goals/forms/keepKeys.ts';
import {
  checkPlan,
  deadlineDaysOf,
  planFormOf,
  reanchorPlan,
  type PlanForm,
} from '@dovrane/engines/goals/forms/planForm.ts';
import { newTrackForm } from '@dovrane/engines/goals/forms/trackForm.ts';
import type { ProgramSpec } from '@dovrane/engines/goals/programSpec.ts';
import { isProgramStart } from '@dovrane/engines/goals/programStart.ts';
import { isSame } from '@dovrane/engines/goals/versions/plans.ts';
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { failureKind } from '#lib/bridge/failures/failure.ts';
import { currentLocale } from '#lib/core/translate.svelte.ts';
import type { PayloadOf } from '#lib/bridge/channels/route.ts';
import type { Deck } from '#lib/revision/records.ts';
import type { programRoutes } from '../channels.ts';
import type { Program, ProgramSession, ProgramVersion } from '../records.ts';
import { settle } from './settle.ts';

/** What the page has read of a programme. */
export interface ReadProgram {
  program: Program;
  versions: ProgramVersion[];
  /** Null when they could not be read. */
  decks: Deck[] | null;
}

export type NewSession = Omit<
  PayloadOf<(typeof programRoutes)['programSessions:create']>,
  'programId'
>;

/** What its author has written of a programme. */
type Content = Pick<Program, 'title' | 'summary' | 'spec'>;

/** A programme as its author writes it. What is typed gives way to nothing but what the author chooses. */
export class ProgramEditor {
  /** As the service has it, as far as this page knows. */
  program: Program;
  versions: ProgramVersion[];
  decks: Deck[] | null;
  plan: PlanForm;
  title: string;
  summary: string;
  /** One act at a time. */
  busy = $state(false);
  /** Why the last act failed. */
  failure = $state.raw<unknown>(null);
  /** It was saved elsewhere since it was read here, and both have something of their own. */
  isOutdated = $state(false);

  readonly #locale = currentLocale();
  /** What was typed when it was last saved. */
  #saved: string;
  /** The ETags that others have followed: a slow answer may still bring such a state. */
  #passed: readonly string[] = [];
  /** What a save asks for, step by step: the service may have it although no answer came. */
  #asked: readonly Content[] = [];

  constructor({ program, versions, decks }: ReadProgram, anchor: string) {
    this.program = $state.raw(program);
    this.versions = $state.raw(versions);
    this.decks = $state.raw(decks);
    this.plan = $state(planFormOf(program.spec, anchor, this.#locale));
    this.title = $state(program.title);
    this.summary = $state(program.summary ?? '');
    this.#saved = $state.raw('');
    this.#saved = this.#written;
  }

  readonly deckNames: ReadonlyMap<string, string> = $derived.by(
    () =>
      new Map([
        ...this.program.spec.decks.map(({ deckId, name }) => [deckId, name] as const),
        ...(this.decks ?? []).map(({ id, name }) => [id, name] as const),
      ]),
  );
  readonly check = $derived.by(() =>
    checkPlan(this.plan, this.program.spec, this.deckNames, this.#locale),
  );
  readonly deadlineDays = $derived.by(() => deadlineDaysOf(this.plan.goal, this.plan.anchor));
  readonly ready = $derived.by(() => this.check.spec !== null && this.title.trim() !== '');
  /** Newest first. */
  readonly published = $derived.by(() =>
    this.versions
      .filter(({ status }) => status === 'published')
      .toSorted((one, other) => other.number - one.number),
  );

  /** What would be saved; a plan that can't be yet stands as it was typed. */
  readonly #written = $derived.by(() =>
    JSON.stringify([this.check.spec ?? this.plan, this.title, this.summary]),
  );
  readonly dirty = $derived.by(() => this.#written !== this.#saved);

  /** The page has read the programme again. */
  hear({ program, versions, decks }: ReadProgram): void {
    this.decks = decks;
    // Versions never go, so a shorter list is older or could not be read.
    if (versions.length >= this.versions.length) this.versions = versions;
    this.#take(program);
  }

  /** While a day is still being typed, the year 2027 begins as the year 2. */
  anchorAt(day: string): void {
    if (isProgramStart(day)) this.plan = reanchorPlan(this.plan, day);
  }

  addTrack(method: TrackMethod): void {
    const { tracks } = this.plan;
    if (tracks.length < MOST_TRACKS)
      tracks.push(newTrackForm(method, new Set(tracks.map(({ key }) => key))));
  }

  moveTrack(at: number, offset: -1 | 1): void {
    const [track] = this.plan.tracks.splice(at, 1);
    if (track) this.plan.tracks.splice(at + offset, 0, track);
  }

  /** Answers whether it is saved. */
  async save(): Promise<boolean> {
    const { spec } = this.check;
    if (this.busy || !spec || !this.ready) return false;
    this.failure = null;
    return this.#act(() => this.#store($state.snapshot(spec)));
  }

  async publish(): Promise<void> {
    if (this.busy || (this.dirty && !(await this.save()))) return;
    this.failure = null;
    await this.#act(async () => {
      const { id: programId, etag } = this.program;
      await getBridge().invoke('programs:publish', { programId, etag });
      // It is published, whether or not the page can read so.
      const now = await this.#read().catch(() => null);
      if (now) this.#take(now);
      await this.#readVersions();
    });
  }

  /** What is written here takes the place of what was saved elsewhere. */
  async keepMine(): Promise<void> {
    const isRead = await this.#act(async () => {
      this.#replace(await this.#read());
      this.#saved = '';
    });
    if (isRead) await this.save();
  }

  /** What was saved elsewhere takes the place of what is written here. */
  async discardMine(): Promise<void> {
    await this.#act(async () => {
      this.#replace(await this.#read());
      this.#show();
    });
  }

  async archive(archived: boolean): Promise<boolean> {
    return this.#act(async () => {
      const change = { programId: this.program.id, archived };
      this.#replace(await getBridge().invoke('programs:update', change));
      if (archived) this.#saved = this.#written;
    });
  }

  async delete(): Promise<boolean> {
    return this.#act(async () => {
      await getBridge().invoke('programs:delete', { programId: this.program.id });
      this.#saved = this.#written;
    });
  }

  async startSession(session: NewSession): Promise<ProgramSession | null> {
    let started: ProgramSession | null = null;
    await this.#act(async () => {
      const asked = { programId: this.program.id, ...session };
      started = await getBridge().invoke('programSessions:create', asked);
    });
    return started;
  }

  async #store(spec: ProgramSpec): Promise<void> {
    keepKeys(this.plan, spec);
    const sent = this.#typed();
    const written = this.#written;
    const content = this.#contentWith(spec);
    this.#asked = [...this.#asked, { ...content, spec: this.program.spec }, content];
    try {
      await this.#send(content);
    } catch (failure) {
      if (failureKind(failure) !== 'precondition_failed') throw failure;
      const now = await this.#read();
      if (!this.#hasAsked(now)) throw failure;
      this.#replace(now);
      await this.#send(content);
    }
    this.#asked = [];
    // Whoever has written on meanwhile goes on, and what they wrote is still to be saved.
    if (this.#typed() === sent) this.#show();
    else this.#saved = written;
    await this.#readVersions();
  }

  async #send({ title, summary, spec }: Content): Promise<void> {
    const { id: programId, ...before } = this.program;
    if (title !== before.title.trim() || summary !== (before.summary?.trim() || null)) {
      const change = { programId, title, summary, etag: before.etag };
      this.#replace(await getBridge().invoke('programs:update', change));
    }
    const { etag } = this.program;
    this.#replace(await getBridge().invoke('programs:saveDraft', { programId, spec, etag }));
  }

  #read(): Promise<Program> {
    return getBridge().invoke('programs:get', { programId: this.program.id });
  }

  async #readVersions(): Promise<void> {
    const asked = { programId: this.program.id };
    this.versions = await getBridge()
      .invoke('programs:versions', asked)
      .catch(() => this.versions);
  }

  /** What the service has now, which may come from elsewhere. */
  #take(program: Program): void {
    if (this.#passed.includes(program.etag)) return;
    const isKnown = isSame(contentOf(program), contentOf(this.program));
    if (this.dirty && !isKnown && !this.#hasAsked(program)) {
      this.isOutdated = true;
      return;
    }
    this.#replace(program);
    if (isKnown) return;
    const { spec } = this.check;
    const isWritten = spec !== null && isSame(contentOf(program), this.#contentWith(spec));
    if (this.dirty && !isWritten) {
      this.#saved = '';
      return;
    }
    this.#show();
    this.failure = null;
  }

  /** It comes from a save of this page, whose answer was lost. */
  #hasAsked(program: Program): boolean {
    return this.#asked.some((content) => isSame(content, contentOf(program)));
  }

  #contentWith(spec: ProgramSpec): Content {
    return { title: this.title.trim(), summary: this.summary.trim() || null, spec };
  }

  #replace(program: Program): void {
    if (program.etag !== this.program.etag) this.#passed = [...this.#passed, this.program.etag];
    this.program = program;
    this.isOutdated = false;
  }

  /** The form says what the programme does. */
  #show(): void {
    const { spec, title, summary } = this.program;
    settle(this.plan, planFormOf(spec, this.plan.anchor, this.#locale));
    this.title = title;
    this.summary = summary ?? '';
    this.#saved = this.#written;
  }

  #typed(): string {
    return JSON.stringify([this.plan, this.title, this.summary]);
  }

  async #act(work: () => Promise<void>): Promise<boolean> {
    if (this.busy || !hasBridge()) return false;
    this.busy = true;
    try {
      await work();
      this.failure = null;
      return true;
    } catch (failure) {
      this.isOutdated ||= failureKind(failure) === 'precondition_failed';
      this.failure = this.isOutdated ? null : failure;
      return false;
    } finally {
      this.busy = false;
    }
  }
}

const contentOf = ({ title, summary, spec }: Program): Content => ({ title, summary, spec });
