import { EDITOR_KINDS } from '#lib/area/artifactViews.ts';

/** The format in which an artefact is edited; null for one that has no editor. */
export function formatOf(kind: string, mainFile: string | null): string | null {
  const ending = /\.([^./]+)$/.exec(mainFile ?? '')?.[1]?.toLowerCase();
  const name = kind === 'document' ? (ending === 'markdown' ? 'md' : ending) : kind;
  const found = EDITOR_KINDS.get(name ?? '');
  return found?.kind === kind ? found.id : null;
}

/** What opens an artefact that has no editor of its own, and makes its kind of it by the first save. */
export const editorThatTurns = (kind: string) =>
  [...EDITOR_KINDS.values()].find(({ turns }) => turns === kind);

/** What can stand beside an editor. */
export const REVIEW_PANES = ['comments', 'changes', 'versions'] as const;
export type ReviewPane = (typeof REVIEW_PANES)[number];

export function reviewPaneOf(
  value: unknown,
  allowed: readonly ReviewPane[] = REVIEW_PANES,
): ReviewPane | null {
  return allowed.find((pane) => pane === value) ?? null;
}

/** Whether what a stage shows around it belongs to an editor, and not to a viewer. */
export function isEditorSession(chrome: object): boolean {
  return 'saveStatus' in chrome && 'onUndo' in chrome;
}
