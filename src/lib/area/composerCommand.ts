import type { PlainTextKey } from '#lib/core/texts/dictionary.ts';

/** What a message that begins with "/" can ask for in a conversation. */
export interface ComposerCommand {
  name: string;
  descKey: PlainTextKey;
  /** What is to be written behind the name. */
  argsHintKey?: PlainTextKey;
  /** Does something itself. */
  run?(threadId: string): Promise<unknown>;
  /** Turns what follows the name into a task for the agent. */
  expand?(args: string): string;
}
