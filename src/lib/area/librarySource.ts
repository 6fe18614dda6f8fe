import type { FileKind } from '@dovrane/ui/files/fileKindOf.ts';
import type { IconSource } from '@dovrane/ui/glyphs/icon.ts';
import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import type { PlainTextKey } from '#lib/core/texts/dictionary.ts';

/** Files that lie elsewhere, and stand beside one's own in the library. */
export interface LibrarySource {
  /** Names it in the address of a search. */
  name: string;
  labelKey: PlainTextKey;
  /** Where to look through them, for the library's sidebar. */
  places?: {
    /** What they are called together. */
    labelKey: PlainTextKey;
    /** Read while the sidebar is drawn. */
    at(pathname: string): readonly LibraryPlace[];
  };
  /** A failure is told where its files would stand, and leaves those of others as they are. */
  search(bridge: RouteBridge, text: string): Promise<FoundElsewhere>;
}

export interface LibraryPlace {
  href: string;
  label: string;
  icon?: IconSource;
  /** Initials in the colour of the place, where it has no icon. */
  tile?: { source: string; initials: string };
  current: boolean;
  /** How much is new there. */
  count?: number;
  /** Less than the others. */
  quiet?: boolean;
}

export interface FoundElsewhere {
  places: readonly FoundPlace[];
  /** Looks through places that were not searched yet. */
  next?: (() => Promise<FoundElsewhere>) | undefined;
  /** The person has nothing there, and only hears of it when they look nowhere else. */
  unused?: boolean;
}

/** What was found in one place. */
export interface FoundPlace {
  key: string;
  /** Left out where the source has only this one. */
  name?: string;
  files: readonly FoundFile[];
  /** Why its files are missing, and what helps. */
  refusal?: { text: string; action?: { label: string; href: string } | undefined };
  /** Finds more in it. */
  next?: (() => Promise<FoundPlace>) | undefined;
}

export interface FoundFile {
  key: string;
  name: string;
  href: string;
  glyph: FileKind | 'folder';
  /** One line of facts. */
  facts: string;
  when?: string;
  /** It opens with another service, in a tab of its own. */
  away?: boolean;
  /** Its link is being followed. */
  onopen?: () => void;
}
