import type { Area } from '#lib/area/area.ts';
import type { ComposerCommand } from '#lib/area/composerCommand.ts';
import { bringTexts } from '#lib/core/translate.svelte.ts';

let withCommands: readonly Area[] = [];

/** The start of the page or of a test hands on what the areas hand in. */
export function joinCommands(areas: readonly Area[]): void {
  withCommands = areas.filter(({ commands }) => commands);
}

/** What a message that begins with "/" can ask for. */
export function composerCommands(): readonly ComposerCommand[] {
  return withCommands.flatMap(({ commands = [] }) => commands);
}

/** Fetches the words of the commands: those of other areas than the page's own may not be there yet. */
export function bringCommandWords(): Promise<void> {
  return bringTexts(...withCommands.map(({ texts }) => texts));
}
