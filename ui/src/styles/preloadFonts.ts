/**
 * Fetches the faces that every page needs before it is drawn, so that its words do not change under the eyes. The style
 * sheet has named them by now, and a preload would fetch them a second time.
 */
export function preloadFonts(): void {
  if (typeof document === 'undefined') return;
  for (const family of ['Inter', 'Space Grotesk']) {
    // Without its face a text keeps its fallback.
    document.fonts.load(`1em '${family}'`).catch(() => undefined);
  }
}
