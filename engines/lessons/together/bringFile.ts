import type { Stored } from '../kinds/members.ts';
import { AcceptedEdits } from './acceptedEdits.ts';
import { FlowCollabDoc } from './flowCollabDoc.ts';
import type { FlowCrdt } from './flowCrdt.ts';
import { reconcileFlow } from './reconcileFlow.ts';

/** Makes a lesson what its file says. Files know what readers see, so what waits for a decision goes on waiting. */
export function bringFile(crdt: FlowCrdt, flow: Stored): void {
  const doc = new FlowCollabDoc(crdt);
  reconcileFlow(new AcceptedEdits(doc), flow, { isWhole: true });
  doc.free();
}
