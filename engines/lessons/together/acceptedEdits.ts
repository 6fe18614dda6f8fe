import type { Stored } from '../kinds/members.ts';
import { acceptedFlow } from './acceptedFlow.ts';
import type { FlowJson } from './flow.ts';
import type { FlowCollabDoc } from './flowCollabDoc.ts';
import type { FlowEdits } from './reconcileFlow.ts';

/** Edits of what readers see. What waits to be deleted is not counted, and stays where it stands. */
export class AcceptedEdits implements FlowEdits {
  readonly #doc: FlowCollabDoc;

  constructor(doc: FlowCollabDoc) {
    this.#doc = doc;
  }

  get flow(): FlowJson {
    return acceptedFlow(this.#doc.flow);
  }

  setFlowMeta = (fields: Stored): FlowJson => this.#doc.setFlowMeta(fields);
  deleteSection = (id: string): FlowJson => this.#doc.deleteSection(id);

  insertSection(at: number, section: Stored): FlowJson {
    return this.#doc.insertSection(this.#sectionAt(at), section);
  }

  updateSection(at: number, fields: Stored): FlowJson {
    return this.#doc.updateSection(this.#sectionAt(at), fields);
  }

  moveSection(from: number, to: number): FlowJson {
    const [seen, all] = [this.flow, this.#doc.flow].map(({ sections }) =>
      sections.map(({ id }) => id),
    );
    const moved = seen?.[from];
    return this.#doc.moveSection(this.#sectionAt(from), placeAmong(all, seen, to, moved));
  }

  insertBlock(section: string, at: number, block: Stored): FlowJson {
    return this.#doc.insertBlock(section, this.#blockAt(section, at), block);
  }

  replaceBlock(section: string, at: number, block: Stored): FlowJson {
    return this.#doc.replaceBlock(section, this.#blockAt(section, at), block);
  }

  updateBlockProps(section: string, at: number, props: Stored): FlowJson {
    return this.#doc.updateBlockProps(section, this.#blockAt(section, at), props);
  }

  setBlockVariant(section: string, at: number, variant: string): FlowJson {
    return this.#doc.setBlockVariant(section, this.#blockAt(section, at), variant);
  }

  deleteBlock(section: string, at: number): FlowJson {
    return this.#doc.deleteBlock(section, this.#blockAt(section, at));
  }

  moveBlock(section: string, at: number, into: string, target: number): FlowJson {
    const moved = blocksIn(this.flow, section)[at];
    const [all, seen] = [blocksIn(this.#doc.flow, into), blocksIn(this.flow, into)];
    const to = placeAmong(all, seen, target, moved);
    return this.#doc.moveBlock(section, this.#blockAt(section, at), into, to);
  }

  #sectionAt(at: number): number {
    const [seen, all] = [this.flow, this.#doc.flow].map(({ sections }) =>
      sections.map(({ id }) => id),
    );
    return placeAmong(all, seen, at);
  }

  #blockAt(section: string, at: number): number {
    return placeAmong(blocksIn(this.#doc.flow, section), blocksIn(this.flow, section), at);
  }
}

const blocksIn = ({ sections }: FlowJson, id: string) =>
  sections.find((section) => section.id === id)?.blocks ?? [];

/** Of what readers count as the one at this place; one that moves counts nowhere. */
function placeAmong<One>(
  all: readonly One[] = [],
  seen: readonly One[] = [],
  at: number,
  moved?: One,
): number {
  const others = all.filter((one) => one !== moved || moved === undefined);
  const next = seen.filter((one) => one !== moved || moved === undefined)[at];
  return next === undefined ? others.length : others.indexOf(next);
}
