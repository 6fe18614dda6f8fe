import type { Act } from '@dovrane/ui/acts/act.ts';
import type { PageShape } from '@dovrane/ui/loading/PageOutline.svelte';
import type { HandedIn } from '#lib/core/handedIn.ts';
import { fetchFrom } from './fetchFrom.ts';
import { slotFor } from './fileViews.ts';
import { areasWithKinds } from './kinds.ts';

/** What the artefacts of an area are opened with. */
export interface ArtifactViews {
  editors?: readonly EditorKind[];
  panelViews?: readonly PanelViewSlot[];
}

/** How a format is opened, written and shown on a page of its own. */
export interface EditorKind {
  /** The format: the ending of a document's file, or else the kind. */
  id: string;
  mode: 'edit' | 'read';
  kind: string;
  /** Another kind that it opens too when somebody asks for it, and that becomes this one by being saved. */
  turns?: string;
  /** Paths within the artefact, tried in this order; null is its main file. */
  reads: readonly (string | null)[];
  /** Null writes back the file that was read; false never writes. */
  writes: string | null | false;
  /** Several people edit it at once. */
  room: boolean;
  /** What the service calls the program that speaks the format. */
  engine?: string;
  /** Changes can be reviewed. */
  review: boolean;
  /** Begins the addresses of its editor. */
  path: string;
  /** What stands in the bar of its editor. */
  name: string;
  /** What it is read or written with. Without it, the details of the artefact stand on the page. */
  load?: () => Promise<{ default: HandedIn<'stage'> }>;
  /** What its page looks like while it opens. */
  outline?: PageShape;
  /** Its tools have a row below the bar, where undo finds room on a phone. */
  hasRibbon?: true;
  /** The bright act of its bar, where that isn't to share it. */
  main?: () => Pick<Act, 'label' | 'icon'>;
  /** The address of a picture that stands there until the editor does. */
  poster?: (artifact: { artifactId: string; headVersion: number }) => string | null;
}

/** How artefacts are shown beside a conversation; without one, their file's viewer stands there. */
export interface PanelViewSlot {
  /** A kind of artefact, such as "dvp", or what the main file of a document is, as `FileViewSlot` has it. */
  of: string;
  outline?: PageShape;
  load: () => Promise<{ default: HandedIn<'panelView'> }>;
}

const editors = new Map<string, EditorKind>();
const panelViews = new Map<string, PanelViewSlot>();
const known = new Set<object>();

/** By their formats. Whoever opens an artefact has found them before. */
export const EDITOR_KINDS: ReadonlyMap<string, EditorKind> = editors;

/** Asks all areas what artefacts are opened with. Each view comes with the texts of its area. */
export async function findArtifactViews(): Promise<void> {
  const found = await Promise.all(
    areasWithKinds().map(async (area) => ({ area, views: await area.opens?.() })),
  );
  for (const { area, views } of found) {
    // What is open already keeps its view.
    if (known.has(area)) continue;
    known.add(area);
    for (const { load, ...editor } of views?.editors ?? []) {
      editors.set(editor.id, { ...editor, ...(load && { load: () => fetchFrom(area, load) }) });
    }
    for (const slot of views?.panelViews ?? []) {
      panelViews.set(slot.of, { ...slot, load: () => fetchFrom(area, slot.load) });
    }
  }
}

/** Of a kind of artefact; of a document by what its file is. */
export const panelViewOf = (kind: string, path = ''): PanelViewSlot | undefined =>
  slotFor(panelViews, kind, path);
