import type { HandedIn } from '#lib/core/handedIn.ts';
import type { AreaTexts } from '#lib/core/texts/dictionary.ts';
import { fetchFrom } from './fetchFrom.ts';

/** What artefacts of a format are read or edited with; fetched with the first one that opens. */
export interface StageSlot {
  /** Such as "docx". */
  format: string;
  load: () => Promise<{ default: HandedIn<'stage'> }>;
  /** The address of a picture that stands there until the editor does. */
  poster?: (artifact: { artifactId: string; headVersion: number }) => string | null;
}

/** How artefacts are shown beside a conversation; without one, their file's viewer stands there. */
export interface PanelViewSlot {
  /** A kind of artefact, such as "dvp", or what the main file of a document is, such as "wordDocument". */
  of: string;
  load: () => Promise<{ default: HandedIn<'panelView'> }>;
}

/** What shows files of a category, such as "wordDocument", that need a program of their own. */
export interface FileViewSlot {
  of: string;
  load: () => Promise<{ default: HandedIn<'fileView'> }>;
}

interface Slots {
  texts?: AreaTexts;
  stages?: readonly StageSlot[];
  panelViews?: readonly PanelViewSlot[];
  fileViews?: readonly FileViewSlot[];
}

const stages = new Map<string, StageSlot>();
const panelViews = new Map<string, PanelViewSlot>();
const fileViews = new Map<string, FileViewSlot>();

/** The start of the page or of a test hands on what the areas hand in. Each comes with the texts of its area. */
export function joinArtifactSlots(areas: Iterable<Slots>): void {
  for (const area of areas) {
    for (const slot of area.stages ?? []) {
      stages.set(slot.format, { ...slot, load: () => fetchFrom(area, slot.load) });
    }
    for (const slot of area.panelViews ?? []) {
      panelViews.set(slot.of, { ...slot, load: () => fetchFrom(area, slot.load) });
    }
    for (const slot of area.fileViews ?? []) {
      fileViews.set(slot.of, { ...slot, load: () => fetchFrom(area, slot.load) });
    }
  }
}

export const stageSlotOf = (format: string): StageSlot | undefined => stages.get(format);
export const panelViewOf = (kind: string): PanelViewSlot | undefined => panelViews.get(kind);
export const fileViewOf = (category: string): FileViewSlot | undefined => fileViews.get(category);
