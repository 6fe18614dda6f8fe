import type { PlainTextKey } from '#lib/core/texts/dictionary.ts';

/** What a text that begins with "/" can ask for. Whoever runs the commands knows more of them. */
export interface SlashCommand {
  name: string;
  descKey: PlainTextKey;
  /** What is to be written behind the name. */
  argsHintKey?: PlainTextKey;
}

/** The commands that a text may mean, while the name of one is being typed. */
export function slashChoices(text: string, commands: readonly SlashCommand[]): SlashCommand[] {
  const typed = /^\/(\S*)$/.exec(text)?.[1]?.toLowerCase();
  return typed === undefined ? [] : commands.filter(({ name }) => name.startsWith(typed));
}

/** A command that is typed in full and takes no more words goes out with the first Enter. */
export function isWholeCommand(text: string, commands: readonly SlashCommand[]): boolean {
  return commands.some(({ name, argsHintKey }) => text === `/${name}` && !argsHintKey);
}
