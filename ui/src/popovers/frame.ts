/** The frame of every floating panel and of toasts. */
export const FLOATING_PANEL = 'rounded-lg border border-trait bg-surface text-texte shadow-xl';
