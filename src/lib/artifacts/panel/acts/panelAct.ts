import type { Act } from '@dovrane/ui';

/**
 * Something that can be done with what the panel shows. It is an entry of the bar's menu, unless it is a tool, which is
 * shown as its icon, or the main act at the end of the bar.
 */
export interface PanelAct extends Omit<Act, 'compact' | 'keep' | 'inMenu' | 'shortcut'> {
  tool?: boolean | undefined;
  /** Pressed with Command or Control. */
  keys?: { key: string; shift?: boolean } | undefined;
}

/** The acts in the order of the bar: its tools, those that never fold, the main act, and what stands in the menu. */
export function barActs(acts: readonly PanelAct[]): Act[] {
  const main = acts.find((act) => act.primary);
  const others = acts.filter((act) => act !== main);
  const tools = others.filter((act) => act.tool).map(asTool);
  const entries = others.filter((act) => !act.tool);
  return [
    ...tools.filter((act) => !act.pinned),
    ...tools.filter((act) => act.pinned),
    ...(main ? [main] : []),
    ...entries.map((act, at) => ({ ...act, inMenu: true, separator: act.separator || at === 0 })),
  ];
}

const asTool = ({ keys, ...act }: PanelAct): Act => ({
  ...act,
  compact: true,
  shortcut: keys && written(keys),
});

function written({ key, shift }: { key: string; shift?: boolean }): string {
  const isApple = /Mac|iPhone|iPad/.test(navigator.platform);
  const held = isApple ? (shift ? '⇧⌘' : '⌘') : shift ? 'Ctrl+Shift+' : 'Ctrl+';
  return held + key.toUpperCase();
}
