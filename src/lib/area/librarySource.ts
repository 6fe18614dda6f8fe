import type { FileKind } from '@dovrane/ui/files/fileKindOf.ts';
import type { IconSource } from '@dovrane/ui/glyphs/icon.ts';
import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import type { PlainTextKey } from '#lib/core/texts/dictionary.ts';

/** Files that lie elsewhere, and stand beside one's own in the library. */
export interface LibrarySource {
  /** Names it in the address of a search. */
  name: string;
  labelKey: PlainTextKey;
  /** Where to look through them, for the library's sidebar. Read while that is drawn. */
  places(pathname: string): readonly LibraryPlace[];
  /** A failure is told where its files would stand, and leaves those of others as they are. */
  search(bridge: RouteBridge, text: string): Promise<readonly FoundFile[]>;
}

export interface LibraryPlace {
  href: string;
  label: string;
  icon: IconSource;
  current: boolean;
  /** How much is new there. */
  count?: number;
}

export interface FoundFile {
  key: string;
  name: string;
  href: string;
  glyph: FileKind;
  /** One line of facts. */
  facts: string;
}
