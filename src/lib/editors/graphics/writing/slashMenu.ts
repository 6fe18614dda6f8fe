import type { TextEngine } from '@dovrane/engines/graphics/canvas/canvasEngine.ts';
import {
  findSlashCommands,
  slashCommands,
  type SlashCommand,
  type SlashOptions,
} from './slashCommands.ts';
import { mentionCommands, type Mentionable } from './mentionCommands.ts';
import { mentionTrigger, slashTrigger } from './triggers.ts';

export interface ListOptions extends SlashOptions {
  /** Whom "@" offers. */
  people?: readonly Mentionable[];
}

export interface SlashMenuState {
  visible: boolean;
  /** It offers people in place of commands. */
  isMention: boolean;
  /** Pixels of the view. */
  left: number;
  top: number;
  query: string;
  items: readonly SlashCommand[];
  selectedIndex: number;
  /** Byte of the sign that has opened it. */
  triggerAt: number;
  /** Somebody has closed it, and goes on with the word. */
  isDismissed: boolean;
}

export const NO_SLASH_MENU: SlashMenuState = {
  visible: false,
  isMention: false,
  left: 0,
  top: 0,
  query: '',
  items: [],
  selectedIndex: 0,
  triggerAt: -1,
  isDismissed: false,
};

/** The menu after the text or the caret has changed; the same record where nothing has. */
export function refreshSlashMenu(
  engine: TextEngine | undefined,
  state: SlashMenuState,
  { people = [], ...options }: ListOptions,
): SlashMenuState {
  const slash = engine && slashTrigger(engine);
  const mention = engine && people.length > 0 ? mentionTrigger(engine) : undefined;
  const trigger = slash ?? mention;
  if (!engine || !trigger) {
    return state.visible || state.isDismissed
      ? { ...state, visible: false, isDismissed: false }
      : state;
  }
  const isSame = trigger.at === state.triggerAt;
  if (isSame && state.isDismissed) return state;
  const [x, y, , height] = engine.editorCaretRect();
  if (x === undefined || y === undefined || height === undefined) return state;
  const [left, top] = engine.worldToScreen(x, y + height);
  if (left === undefined || top === undefined) return state;
  const offered = slash ? slashCommands(options) : mentionCommands(people);
  const items = findSlashCommands(offered, trigger.query);
  return {
    visible: items.length > 0,
    isMention: !slash,
    left,
    top,
    query: trigger.query,
    items,
    selectedIndex: isSame ? Math.max(0, Math.min(state.selectedIndex, items.length - 1)) : 0,
    triggerAt: trigger.at,
    isDismissed: false,
  };
}

export const dismissSlashMenu = (state: SlashMenuState): SlashMenuState => ({
  ...state,
  visible: false,
  isDismissed: true,
});

/** Behind the last command comes the first one. */
export function moveInSlashMenu(state: SlashMenuState, step: 1 | -1): SlashMenuState {
  const count = state.items.length;
  return count === 0
    ? state
    : { ...state, selectedIndex: (state.selectedIndex + step + count) % count };
}
