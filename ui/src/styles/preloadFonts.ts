/**
 * Fetches the faces that every page needs before it is drawn, so that its words do not change under the eyes. The style
 * sheet has named them by now, and a preload would fetch them a second time.
 */
export function preloadFonts(): void {
  preload('App Inter');
  preload('App Space Grotesk');
}

/** The same for pages in which there is nearly always some code, such as the name of a file. */
export function preloadCodeFont(): void {
  preload('App JetBrains Mono');
}

function preload(family: string): void {
  if (typeof document === 'undefined') return;
  // Without its face a text keeps its fallback.
  document.fonts.load(`1em '${family}'`).catch(() => undefined);
}
