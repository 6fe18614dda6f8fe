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
  onclick(): void;
}

/** What a view offers to the frame around it. */
export interface StageControls {
  tools: readonly StageAct[];
  secondary: readonly StageAct[];
  position?: { unit: 'page' | 'slide'; n: number; total: number } | null;
  /** How large it is shown. */
  readout?: string | null;
}
