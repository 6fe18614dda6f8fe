import type { IconSource } from '@dovrane/ui/glyphs/icon.ts';
import type { Component } from 'svelte';
import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import type { LoadKey } from '#lib/core/loadKeys.ts';
import type { PlainTextKey } from '#lib/core/texts/dictionary.ts';

/** A section of the settings, handed in by the area whose things are set there. */
export interface SettingsSection {
  /** Its part of the address. */
  name: string;
  /** Stands in the texts of the settings, whose navigation lists all sections. */
  labelKey: PlainTextKey;
  icon: IconSource;
  /** The names of what is set there, for whoever looks for one of them. */
  holds?: readonly PlainTextKey[];
  /** What is long to fetch comes with its first opening. */
  content(): Promise<SectionContent>;
}

export interface SectionContent<Data = unknown> {
  /** Reload these, and the section reads again. */
  keys: readonly LoadKey[];
  /** Must not reject: what cannot be read is part of the answer. It reads again when the members of `url` change that it took. */
  read(bridge: RouteBridge, url: URL): Promise<Data>;
  /** Gets what was read; null where this build has no bridge. */
  view: Component<{ data: Data | null }>;
}

/** A section whose view gets what its own reading answers, unless it needs nothing. */
export function sectionContent<Data>(
  content: Omit<SectionContent<Data>, 'view'> & {
    view: SectionContent<Data>['view'] | Component<Record<string, never>>;
  },
): SectionContent {
  // The page hands `view` nothing but the answer of `read`, so the two may share a type of their own.
  return content as SectionContent;
}
