/** What the frame and many pages need everywhere: the areas hand it in, and it is read in one wave. */
import type { PageReading, StartReading } from '#lib/area/atStart.ts';
import { typedInvoke } from '#lib/bridge/access/bridge.ts';
import {
  blogAdmin,
  localService,
  memberships,
  profile,
} from '#lib/bridge/account/accountStores.ts';
import type { SessionAnswer } from '#lib/bridge/api/sessionAnswer.ts';
import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import type { GivenAs, HandedIn, NamesIn } from '#lib/core/handedIn.ts';
import type { StateSlot } from '#lib/core/stateSlot.svelte.ts';
import { areas } from '../../areas.ts';
import { inTime } from './inTime.ts';

/** Null stands for what was not read: the page does without it, and a later load asks again. */
export type ShellData = Answers<HandedIn<'atStart'>>;

export type ShellAnswers = { shell: ShellData } & Answers<HandedIn<'pageData'>>;

type Answers<Given> = { [Name in NamesIn<Given>]: GivenAs<Given, Name> | null };

const atStart = areas.flatMap((area) => Object.entries(area.atStart ?? {}));
const pageData = areas.flatMap((area) => Object.entries(area.pageData ?? {}));

/**
 * Asks for all that the page's slots do not hold yet. Never rejects. What takes too long is left out,
 * and goes into its slot once it comes. Without a bridge, nothing is read.
 */
export async function readShellData(bridge: RouteBridge | null): Promise<ShellAnswers>;
export async function readShellData(bridge: RouteBridge | null): Promise<object> {
  const wave = bridge && askingOnce(bridge);
  const [shell, others] = await Promise.all([
    answersOf(atStart, async (reading) => {
      const { slot, held } = reading;
      if (slot.known) return held ? null : slot.get();
      return wave && inTime(answerOf(reading, wave), (late) => fill(reading, late));
    }),
    answersOf(pageData, async (reading) => wave && inTime(answerOf(reading, wave))),
  ]);
  return { ...others, shell };
}

/** Puts what was read where the stores of the areas look for it. */
export function seedShellStores(session: SessionAnswer | null, shell: ShellData | null): void {
  if (session) {
    seed(profile, session.user);
    seed(memberships, session.availableMemberships);
    seed(localService, session.local);
    seed(blogAdmin, session.blogAdmin);
  }
  const answers: Readonly<Record<string, unknown>> = shell ?? {};
  for (const [name, reading] of atStart) fill(reading, answers[name]);
}

/** Whether a later load has nothing left to ask for. */
export function isShellKnown(): boolean {
  return profile.known && atStart.every(([, { slot }]) => slot.known);
}

function fill({ slot, held }: StartReading, answer: unknown): void {
  if (answer !== null && answer !== undefined) seed(slot, held ? held(answer) : answer);
}

/** A slot that somebody has filled since has the newer value. */
function seed<Value>(slot: StateSlot<Value>, value: Value): void {
  if (!slot.known) slot.seed(value);
}

async function answersOf<Reading>(
  readings: readonly [name: string, Reading][],
  read: (reading: Reading) => Promise<unknown>,
): Promise<object> {
  return Object.fromEntries(
    await Promise.all(readings.map(async ([name, reading]) => [name, await read(reading)])),
  );
}

async function answerOf(reading: PageReading, bridge: RouteBridge): Promise<unknown> {
  try {
    return await reading.read(bridge);
  } catch {
    // The page stands without it.
    return null;
  }
}

/** Several readings may need the answer of the same channel. */
function askingOnce(bridge: RouteBridge): RouteBridge {
  const answers = new Map<string, Promise<unknown>>();
  return {
    invoke: typedInvoke((channel, payload) => {
      const call = JSON.stringify([channel, payload]);
      const answer = answers.get(call) ?? bridge.invoke(channel, payload);
      answers.set(call, answer);
      return answer;
    }),
  };
}
