import type { HandedIn } from '#lib/core/handedIn.ts';

/** What artefacts of a format are read or edited with; fetched with the first one that opens. */
export interface StageSlot {
  /** Such as "docx". */
  format: string;
  load(): Promise<{ default: HandedIn<'stage'> }>;
}

/** How artefacts are shown beside a conversation; without one, their file's viewer stands there. */
export interface PanelViewSlot {
  /** A kind of artefact, such as "dvp", or what the main file of a document is, such as "wordDocument". */
  of: string;
  load(): Promise<{ default: HandedIn<'panelView'> }>;
}

interface Slots {
  stages?: readonly StageSlot[];
  panelViews?: readonly PanelViewSlot[];
}

const stages = new Map<string, StageSlot>();
const panelViews = new Map<string, PanelViewSlot>();

/** The start of the page or of a test hands on what the areas hand in. */
export function joinArtifactSlots(areas: Iterable<Slots>): void {
  for (const area of areas) {
    for (const slot of area.stages ?? []) stages.set(slot.format, slot);
    for (const slot of area.panelViews ?? []) panelViews.set(slot.of, slot);
  }
}

export const stageSlotOf = (format: string): StageSlot | undefined => stages.get(format);
export const panelViewOf = (kind: string): PanelViewSlot | undefined => panelViews.get(kind);
