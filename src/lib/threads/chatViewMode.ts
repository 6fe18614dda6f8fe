/** How much of the agents' work a conversation shows unfolded. */
export const CHAT_VIEW_MODES = ['simple', 'detailed'] as const;
export type ChatViewMode = (typeof CHAT_VIEW_MODES)[number];

const QUERY_KEY = 'view';

/** The first of the two that is a mode. */
export function chatViewMode(requested: unknown, fallback?: unknown): ChatViewMode {
  return modeOf(requested) ?? modeOf(fallback) ?? 'simple';
}

/** The same page in a mode. */
export function chatViewHref(
  { pathname, search }: { pathname: string; search: string },
  mode: ChatViewMode,
): string {
  const query = new URLSearchParams(search);
  query.set(QUERY_KEY, mode);
  return `${pathname}?${query}`;
}

function modeOf(value: unknown): ChatViewMode | undefined {
  return CHAT_VIEW_MODES.find((mode) => mode === value);
}
