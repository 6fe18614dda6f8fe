import type { Version } from '../../together/version.ts';
import { recordIn, type Stored } from '../kinds/members.ts';
import { bringFile } from './bringFile.ts';
import { FlowCrdt } from './flowCrdt.ts';
import { seedLesson } from './seedLesson.ts';

/**
 * For a page whose room grew from another lesson: what was written here since then is laid on that lesson. Both count as written
 * at once, on what this one was then.
 */
export function carryOver(from: FlowCrdt, into: FlowCrdt, since: Version): void {
  // Who has a light copy may not write.
  if (from.document.loro.isShallow()) return;
  const then = new FlowCrdt(from.document.branch(since));
  const ours = new FlowCrdt(seedLesson(then.accepted));
  const theirs = new FlowCrdt(ours.document.branch());
  bringFile(ours, from.accepted);
  bringFile(theirs, plain(into.accepted));
  theirs.document.take(...ours.document.piecesSince(theirs.document.version()));
  bringFile(into, plain(theirs.accepted));
  for (const one of [then, ours, theirs]) one.free();
}

/** Ids of another document name other blocks. */
const plain = (flow: Stored): Stored => recordIn(structuredClone(flow));
