import type { Version } from '../../together/version.ts';
import { recordIn, type Stored } from '../kinds/members.ts';
import { FlowCollabDoc } from './flowCollabDoc.ts';
import { FlowCrdt } from './flowCrdt.ts';
import { reconcileFlow } from './reconcileFlow.ts';
import { seedLesson } from './seedLesson.ts';

/**
 * For a page whose room grew from another lesson: what was written here since then is laid on that lesson. Both count as written
 * at once, on what this one was then.
 */
export function carryOver(from: FlowCrdt, into: FlowCrdt, since: Version): void {
  // Who has a light copy may not write.
  if (from.document.loro.isShallow()) return;
  const then = new FlowCrdt(from.document.branch(since));
  const ours = new FlowCrdt(seedLesson(then.flow));
  const theirs = new FlowCrdt(ours.document.branch());
  make(ours, from.flow);
  make(theirs, plain(into.flow));
  theirs.document.take(...ours.document.piecesSince(theirs.document.version()));
  make(into, plain(theirs.flow));
  for (const one of [then, ours, theirs]) one.free();
}

function make(crdt: FlowCrdt, flow: Stored): void {
  const doc = new FlowCollabDoc(crdt);
  reconcileFlow(doc, flow, { isWhole: true });
  doc.free();
}

/** Ids of another document name other blocks. */
const plain = (flow: Stored): Stored => recordIn(structuredClone(flow));
