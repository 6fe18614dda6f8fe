import type { Translate } from '#lib/core/texts/dictionary.ts';

/** The texts that a failure is told with. */
export interface FailureWording {
  t: Translate;
  /** What a person calls a tool. */
  toolLabel(toolName: string): string;
}
