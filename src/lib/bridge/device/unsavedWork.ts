import { isDesktop } from '#lib/core/platform.ts';

/** What something that saves by itself tells of its work. */
export interface WriterState {
  /** Whether leaving now would lose a change. */
  wouldLose(): boolean;
  /** A write could not be made, and is to be made once the device, the service or the person is back. */
  missed(): boolean;
  write(): void;
  /** How many writes have failed, one after the other. */
  failures(): number;
  /** It gave up, and the change is nowhere but on the page. */
  lost(): boolean;
}

const writers = new Set<WriterState>();
const underWay = new Set<Promise<unknown>>();
let listening = false;
let mayLeave = false;

/**
 * Has the browser ask before it leaves the page while `wouldLose` says that something would be lost.
 * Answers how to stop.
 */
export function guardUnsaved(wouldLose: () => boolean): () => void {
  return guardWriter({
    // Each guard stands for itself, also when one function is given twice.
    wouldLose: () => wouldLose(),
    missed: () => false,
    write: () => {},
    failures: () => 0,
    lost: () => false,
  });
}

/** The same for something that can save: it is told to before the page is left, and when it can again. */
export function guardWriter(writer: WriterState): () => void {
  writers.add(writer);
  listen();
  return () => writers.delete(writer);
}

/** Whether leaving the page now would lose something. */
export function hasUnsavedWork(): boolean {
  return [...writers].some((writer) => writer.wouldLose() || writer.lost());
}

/** Nobody can save it any more: the person is signed out. What they typed holds nobody up. */
export function forgetUnsavedWork(): void {
  writers.clear();
}

/** The network is back, or the service, or the person: what could not be written is written now. */
export function rewriteMissed(): void {
  for (const writer of writers) if (writer.missed()) writer.write();
}

/** Somebody is about to leave: what waits for a pause is written now. */
export function writeUnsaved(): void {
  for (const writer of writers) if (writer.wouldLose()) writer.write();
}

export function mostWriteFailures(): number {
  return Math.max(0, ...Array.from(writers, (writer) => writer.failures()));
}

export function anyWriteLost(): boolean {
  return [...writers].some((writer) => writer.lost());
}

/** Nothing asks any more, for as long as the page lives. */
export function allowLeaving(): void {
  mayLeave = true;
}

/** Keeps a write in sight until it has settled. */
export function trackWrite<Outcome>(write: Promise<Outcome>): Promise<Outcome> {
  underWay.add(write);
  void write.catch(() => {}).finally(() => underWay.delete(write));
  return write;
}

/** Settles once every write under way has, however it went. */
export async function waitForPendingWrites(): Promise<void> {
  await Promise.allSettled(underWay);
}

function listen(): void {
  if (listening || typeof window === 'undefined') return;
  listening = true;
  window.addEventListener('online', rewriteMissed);
  // The desktop shell asks by itself.
  if (!isDesktop) window.addEventListener('beforeunload', askBeforeLeaving);
}

function askBeforeLeaving(event: BeforeUnloadEvent): void {
  if (mayLeave || ![...writers].some((writer) => writer.wouldLose())) return;
  writeUnsaved();
  event.preventDefault();
}
