import { expect, test } from 'vitest';
import { offerViewers, viewerOverlay } from '#lib/loading/viewers/viewers.svelte.ts';
import {
  closeMarkdownViewer,
  markdownViewerFlag,
  markdownViewerMode,
  openMarkdownViewer,
  toggleMarkdownMode,
  toggleMarkdownViewerFlag,
} from './markdownViewer.svelte.ts';

test('a text opens as it looks, and its lines are numbered when one is asked for', () => {
  expect(openMarkdownViewer('a.md')).toBe(false);
  offerViewers(['markdown']);
  toggleMarkdownViewerFlag();
  expect(openMarkdownViewer('a.md', 'A', 0, 't')).toBe(true);
  const overlay = viewerOverlay('markdown');
  expect(overlay.open).toBe(true);
  expect(overlay.content).toMatchObject({ path: 'a.md', title: 'A', threadId: 't' });
  expect(markdownViewerFlag()).toBe(false);

  toggleMarkdownMode();
  closeMarkdownViewer();
  expect(overlay.open).toBe(false);
  expect([markdownViewerMode(), markdownViewerFlag()]).toEqual(['rich', false]);

  openMarkdownViewer('a.md', undefined, 3, 't');
  expect(markdownViewerFlag()).toBe(true);
});
