/**
 * What the frame and many pages need everywhere, read once in one wave. An area whose value belongs
 * here adds it to `ShellData` and to the functions below; nothing else has to know.
 */
import type { ResultOfChannel } from '#lib/bridge/access/bridge.ts';
import { memberships, profile } from '#lib/bridge/account/accountStores.ts';
import type { SessionAnswer } from '#lib/bridge/api/sessionAnswer.ts';
import { isChannelAvailable } from '#lib/bridge/channels/classes.ts';
import type { Project } from '#lib/bridge/channels/projects.ts';
import type { ThreadListRow } from '#lib/bridge/channels/threads.ts';
import type { VerticalRow } from '#lib/bridge/channels/verticals.ts';
import { failureMessage } from '#lib/bridge/failures/failure.ts';
import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import { enabledVerticalSlugs, openVerticals } from '#lib/care/enabledVerticals.ts';
import type { StateSlot } from '#lib/core/stateSlot.svelte.ts';
import { calibres, calibresOf, type CalibreOffer } from '#lib/threads/calibres.ts';
import { projects, THREAD_PAGE, threads } from '#lib/threads/projectsAndThreads.svelte.ts';
import { inTime } from './inTime.ts';

/** Null stands for what was not read: the page does without it, and a later load asks again. */
export interface ShellData {
  /** The modules that are switched on. */
  verticals: string[] | null;
  calibres: CalibreOffer[] | null;
  projects: Outcome<Project[]> | null;
  threads: Outcome<{ rows: ThreadListRow[]; next: string | null; hasMore: boolean }> | null;
}

type Outcome<Value> = { value: Value } | { error: string };

/** Every module with its state, for the settings. */
export interface VerticalsDirectory {
  rows: VerticalRow[];
  canAdminister: boolean;
}

export interface ShellAnswers {
  shell: ShellData | null;
  /** Null unless this very load asked for it. */
  verticalsDirectory: VerticalsDirectory | null;
}

const NOTHING_READ: ShellData = { verticals: null, calibres: null, projects: null, threads: null };

/**
 * Asks for all that the page's slots do not hold yet. Never rejects. What takes too long is left out,
 * and goes into its slot once it comes.
 */
export async function readShellData(bridge: RouteBridge): Promise<ShellAnswers> {
  const directory = openVerticals.known ? null : orNull(ask(bridge, 'verticals:list'));
  const [verticals, offers, projectList, threadPage] = await Promise.all([
    inTimeFor(
      'verticals',
      heldOr(openVerticals, async () => {
        const answer = await directory;
        return answer && enabledVerticalSlugs(answer);
      }),
    ),
    inTimeFor(
      'calibres',
      heldOr(calibres, async () => {
        const answer = await orNull(ask(bridge, 'llm:slots'));
        return answer?.ok ? calibresOf(answer.data) : null;
      }),
    ),
    projects.known ? null : inTimeFor('projects', outcomeOf(ask(bridge, 'project:list', {}))),
    threads.known
      ? null
      : inTimeFor('threads', outcomeOf(ask(bridge, 'thread:list', { limit: THREAD_PAGE }))),
  ]);
  const answer = verticals && (await directory);
  return {
    shell: { verticals, calibres: offers, projects: projectList, threads: threadPage },
    verticalsDirectory: answer?.ok
      ? { rows: answer.data.verticals, canAdminister: answer.data.canAdminister }
      : null,
  };
}

/** Puts what was read where the stores of the areas look for it. */
export function seedShellStores(session: SessionAnswer | null, shell: ShellData | null): void {
  if (session) {
    seed(profile, session.user);
    seed(memberships, session.availableMemberships);
  }
  if (!shell) return;
  seed(openVerticals, shell.verticals);
  seed(calibres, shell.calibres);
  if (shell.projects) {
    seed(
      projects,
      'value' in shell.projects
        ? { rows: shell.projects.value, error: null }
        : { rows: [], error: shell.projects.error },
    );
  }
  if (shell.threads) {
    seed(
      threads,
      'value' in shell.threads
        ? { ...shell.threads.value, error: null }
        : { rows: [], next: null, hasMore: false, error: shell.threads.error },
    );
  }
}

/** Whether a later load has nothing left to ask for. */
export function isShellKnown(): boolean {
  return [profile, openVerticals, calibres, projects, threads].every(({ known }) => known);
}

/** A slot that somebody has filled since has the newer value. */
function seed<Value>(slot: StateSlot<Value>, value: Value | null): void {
  if (value !== null && !slot.known) slot.seed(value);
}

function inTimeFor<Key extends keyof ShellData>(
  key: Key,
  answer: Promise<ShellData[Key]>,
): Promise<ShellData[Key] | null> {
  return inTime(answer, (late) => seedShellStores(null, { ...NOTHING_READ, [key]: late }));
}

/** Null for a channel that this build does not serve. */
async function ask<Channel extends string>(
  bridge: RouteBridge,
  ...call: Parameters<typeof bridge.invoke<Channel>>
): Promise<ResultOfChannel<Channel> | null> {
  return isChannelAvailable(call[0]) ? bridge.invoke<Channel>(...call) : null;
}

async function heldOr<Value>(
  slot: StateSlot<Value>,
  read: () => Promise<Value | null>,
): Promise<Value | null> {
  return slot.known ? slot.get() : read();
}

async function orNull<Answer>(answer: Promise<Answer>): Promise<Answer | null> {
  try {
    return await answer;
  } catch {
    // The page stands without it.
    return null;
  }
}

async function outcomeOf<Value>(answer: Promise<Value | null>): Promise<Outcome<Value> | null> {
  try {
    const value = await answer;
    return value === null ? null : { value };
  } catch (failure) {
    return { error: failureMessage(failure) || String(failure) };
  }
}
