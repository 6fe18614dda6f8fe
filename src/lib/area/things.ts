import type { IconSource } from '@dovrane/ui/glyphs/icon.ts';
import type { HandedIn, NamesIn } from '#lib/core/handedIn.ts';
import type { AbsentPage } from '#lib/loading/absentPages.ts';

/** A kind of thing that an area has; `Item` is what lists show of one. */
export interface ThingKind<Item = unknown> {
  /** Where it opens: on its page, or beside the conversation that is shown. */
  href(id: string): string;
  /** Opens it over the page that is shown instead; false where it cannot. */
  open?(id: string): boolean;
  /** What can be done with it where it is listed, at the pointer. */
  contextMenu?(item: Item): Promise<ContextMenu>;
  /** When it is not there, or not for this person. */
  absent: AbsentPage;
}

export interface ContextMenu {
  label: string;
  entries: readonly ContextMenuEntry[];
}

export interface ContextMenuEntry {
  label: string;
  icon: IconSource;
  /** It takes something away for good. */
  danger?: boolean;
  run(): void;
}

/** A thing of any area. */
export interface Thing {
  kind: KindName;
  id: string;
}

export type KindName = NamesIn<HandedIn<'things'>>;

const kinds = new Map<string, ThingKind>();

/** The start of the page or of a test hands on what the areas hand in. */
export function joinThings(things: Iterable<readonly [name: string, ThingKind]>): void {
  for (const [name, kind] of things) kinds.set(name, kind);
}

export function kindOf(name: KindName): ThingKind | undefined {
  return kinds.get(name);
}
