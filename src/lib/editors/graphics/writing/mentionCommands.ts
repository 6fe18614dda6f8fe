import type { SlashCommand } from './slashCommands.ts';
import { mentionTrigger } from './triggers.ts';

export interface Mentionable {
  id: string;
  name: string;
}

/** What "@" offers while somebody writes: people, whose names it writes. */
export const mentionCommands = (people: readonly Mentionable[]): SlashCommand[] =>
  people.map(({ id, name }) => ({
    id,
    label: name,
    hint: '',
    icon: [...name.toUpperCase()][0] ?? '?',
    keywords: [],
    run(engine) {
      const trigger = mentionTrigger(engine);
      const [, caret] = engine.editorSelectionRange();
      if (trigger && caret !== undefined) engine.editorSetSelection(trigger.at, caret);
      engine.editorInsert(name);
    },
  }));
