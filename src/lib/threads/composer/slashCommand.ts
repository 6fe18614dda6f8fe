import type { ComposerCommand } from '#lib/area/composerCommand.ts';

/** The commands that a text may mean, while the name of one is being typed. */
export function slashChoices(
  text: string,
  commands: readonly ComposerCommand[],
): readonly ComposerCommand[] {
  const typed = /^\/(\S*)$/.exec(text)?.[1]?.toLowerCase();
  return typed === undefined ? [] : commands.filter(({ name }) => name.startsWith(typed));
}

/** A command that is typed in full and takes no more words goes out with the first Enter. */
export function isWholeCommand(text: string, commands: readonly ComposerCommand[]): boolean {
  return commands.some(({ name, argsHintKey }) => text === `/${name}` && !argsHintKey);
}
