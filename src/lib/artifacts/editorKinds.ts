import type { ArtifactKind } from './kinds.ts';

/** How an editable format is opened, written and shown. */
export interface EditorKind {
  id: string;
  mode: 'edit' | 'read';
  kind: ArtifactKind;
  /** Paths within the artefact, tried in this order; null is its main file. */
  reads: readonly (string | null)[];
  /** Null writes back the file that was read; false never writes. */
  writes: string | null | false;
  /** Several people edit it at once. */
  room: boolean;
  /** What the service calls the program that speaks the format. */
  engine?: string;
  /** Changes can be reviewed. */
  review: boolean;
  /** Begins the addresses of its editor. */
  path: string;
}

const kinds = [
  {
    id: 'docx',
    mode: 'edit',
    kind: 'document',
    reads: [null],
    writes: null,
    room: false,
    engine: 'doc',
    review: true,
    path: '/documents',
  },
  {
    id: 'md',
    mode: 'edit',
    kind: 'document',
    reads: [null],
    writes: null,
    room: false,
    review: true,
    path: '/documents',
  },
  {
    id: 'xlsx',
    mode: 'edit',
    kind: 'document',
    reads: [null],
    writes: null,
    room: true,
    review: false,
    path: '/sheets',
  },
  {
    id: 'dvp',
    mode: 'edit',
    kind: 'dvp',
    reads: ['current/presentation.dvo', 'presentation.json'],
    writes: 'current/presentation.dvo',
    room: true,
    engine: 'deck',
    review: true,
    path: '/slides',
  },
  {
    id: 'dvf',
    mode: 'edit',
    kind: 'dvf',
    reads: ['current/flow.json', 'current/flow.dvo'],
    writes: 'current/flow.json',
    room: true,
    engine: 'flow',
    review: true,
    path: '/flow',
  },
  {
    id: 'dvg',
    mode: 'edit',
    kind: 'dvg',
    reads: ['canvas.json'],
    writes: 'canvas.json',
    room: false,
    review: false,
    path: '/graphic',
  },
  {
    id: 'html',
    mode: 'read',
    kind: 'html',
    reads: [null],
    writes: false,
    room: false,
    review: false,
    path: '/pages',
  },
] as const satisfies readonly EditorKind[];

export type EditorKindId = (typeof kinds)[number]['id'];

export const EDITOR_KINDS: ReadonlyMap<string, EditorKind> = new Map(
  kinds.map((kind) => [kind.id, kind]),
);

/** The format in which an artefact is edited; null for one that has no editor. */
export function formatOf(kind: string, mainFile: string | null): EditorKindId | null {
  const ending = /\.([^./]+)$/.exec(mainFile ?? '')?.[1]?.toLowerCase();
  const name = kind === 'document' ? (ending === 'markdown' ? 'md' : ending) : kind;
  return kinds.find(({ id, kind: own }) => id === name && own === kind)?.id ?? null;
}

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
