import type { FlowJson, SectionJson } from './flow.ts';
import { waitingIn } from './waiting.ts';

const known = new WeakMap<FlowJson, FlowJson>();

const stays = (record: object) => waitingIn(record).deleted === undefined;

/**
 * A lesson as learners read it, and as it leaves its room: what is recorded counts as accepted. The texts of its blocks are always
 * written so.
 */
export function acceptedFlow(flow: FlowJson): FlowJson {
  const before = known.get(flow);
  if (before) return before;
  const sections = flow.sections.filter(stays).map(acceptedSection);
  const isSame =
    sections.length === flow.sections.length &&
    sections.every((section, at) => section === flow.sections[at]);
  const accepted = isSame ? flow : { ...flow, sections };
  known.set(flow, accepted);
  return accepted;
}

const acceptedSection = (section: SectionJson): SectionJson =>
  section.blocks.every(stays) ? section : { ...section, blocks: section.blocks.filter(stays) };
