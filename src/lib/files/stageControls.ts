import type { IconSource } from '@dovrane/ui/glyphs/icon.ts';

/** Something that can be done with what is shown; its frame decides where it stands. */
export interface StageAct {
  label: string;
  icon?: IconSource;
  /** It is on, and can be turned off. */
  checked?: boolean;
  disabled?: boolean;
  /** Why it is disabled. */
  reason?: string | undefined;
  /** Pressed with Command or Control. */
  keys?: { key: string; shift?: boolean };
  /** A section of the menu begins with it. */
  heading?: string;
  /** Other ways to do it, in a menu with this name. */
  items?: readonly StageAct[];
  menuLabel?: string;
  onclick(): void;
}

/** Another host that a web page may load from, until somebody takes that back. */
export interface LoadedHost {
  host: string;
  takeBack(): void;
}

/** What a view offers to the frame around it. */
export interface StageControls {
  tools: readonly StageAct[];
  primary?: StageAct | null;
  secondary: readonly StageAct[];
  position?: { unit: 'page' | 'slide'; n: number; total: number } | null;
  /** A web page, whose acts are the panel's own. */
  page?: {
    /** Somebody points at something to comment on, or types in its text, where that can be done. */
    pagePicking?: boolean | undefined;
    pageText?: boolean | undefined;
    pageHosts?: readonly LoadedHost[];
    acts: { pickZone(): void; reloadPage(): void; editText(): void; viewCode(): void };
  };
  /** How large it is shown. */
  readout?: string | null;
}
