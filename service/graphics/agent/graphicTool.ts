import { readDvgScene, type SceneIssue } from '@dovrane/engines/graphics/scene/readScene.ts';
import {
  CANVAS_JSON,
  DEFAULT_SIZE,
  emptyCarry,
  type EditedScene,
} from '@dovrane/engines/graphics/scene/scene.ts';
import { sceneText } from '@dovrane/engines/graphics/scene/writeScene.ts';
import { letFollow } from '../../area/letFollow.ts';
import { tool, type ActingCall, type ToldEvent, type ToolResult } from '../../area/tool.ts';
import {
  filesOfArtifact,
  findArtifact,
  findArtifactFile,
  writeArtifactFiles,
  type Artifact,
  type ArtifactFile,
  type FileChange,
} from '../../artifacts/artifacts.ts';
import { findMainFile, hasChanged } from '../../artifacts/findMainFile.ts';
import { authorOf, beginDocument, endDocument } from '../../artifacts/writtenByRun.ts';
import { keepContent, readContent } from '../../common/contents.ts';
import { UNREADABLE } from '../../common/officeFile.ts';
import type { Service } from '../../common/service.ts';
import { addLayer } from '../canvas/layers.ts';
import { drawingChanges } from '../canvas/storeDrawing.ts';
import {
  drawingAsText,
  withBoard,
  withShapes,
  type Edited,
  type LooseBoard,
} from './editDrawing.ts';
import { graphicArgs, type GraphicArgs } from './graphicArgs.ts';
import { look } from './look.ts';
import { layersFor, placeLayers, type ReadyLayers } from './readyLayers.ts';

const isChange = ({ boards = [], shapes = [], remove = [] }: GraphicArgs) =>
  boards.length + shapes.length + remove.length > 0;

/** How agents draw. */
export const graphicTools = {
  graphic: tool({
    does: 'Draws a graphic beside the conversation, such as a poster or a diagram, board by board. Changes or reads one that is there. Shows you the result.',
    args: graphicArgs,
    changes: (args) => (isChange(args) ? 'files' : 'nothing'),
    act: (call, args) =>
      args.artifact === undefined ? makeGraphic(call, args) : workOn(call, args.artifact, args),
  }),
};

const STOPPED = 'It was stopped before the end.';
const EMPTY: EditedScene = { shapes: [], guides: [], ...DEFAULT_SIZE, carry: emptyCarry() };
/** About as long as people take to see that something new begins. */
const PAUSE_MS = 900;

const refused = (issues: readonly SceneIssue[], where = ''): ToolResult => ({
  ok: false,
  output: [
    'Nothing is drawn yet, since these members are wrong:',
    ...issues.slice(0, 20).map(({ path, message }) => `- ${where}${path}: ${message}`),
  ].join('\n'),
});

async function makeGraphic(
  call: ActingCall,
  { title, boards = [] }: GraphicArgs,
): Promise<ToolResult> {
  const { service, stepId, stopped, keep } = call;
  if (title === undefined || boards.length === 0) {
    return { ok: false, output: 'A new graphic takes a title and boards.' };
  }
  const layers = await layersFor(
    call,
    boards.flatMap(({ shapes }) => shapes),
  );
  const placed = boards.map((board) => ({ ...board, shapes: placeLayers(board.shapes, layers) }));
  // All is looked at before anybody sees a part of it.
  for (const [at, board] of placed.entries()) {
    const tried = withBoard(EMPTY, board);
    if (!tried.ok) return refused(tried.issues, `boards.${at}.`);
  }
  const files = () => [fileOf(service, EMPTY)];
  const begun = { title, kind: 'dvg', extension: 'json', mainFile: CANVAS_JSON, files };
  const artifact = beginDocument(call, begun);
  if (!artifact) return { ok: false, output: STOPPED };
  const made = { artifactId: artifact.id, kind: 'graphic', title };
  keepLayers(service, artifact, layers);
  for (const [index, board] of placed.entries()) {
    if (index > 0) await letFollow(call, PAUSE_MS);
    const store = (): ToldEvent[] => {
      // The person may draw on it already. A run that begins anew begins with nothing.
      const before = index === 0 ? EMPTY : (drawingOf(service, artifact.id) ?? EMPTY);
      const drawn = withBoard(before, board);
      if (drawn.ok) put(call, artifact.id, drawn.scene);
      return told(stepId, artifact, placed, index);
    };
    if (stopped.aborted || !keep(store)) return { ok: false, output: STOPPED, made };
  }
  const all = filesOfArtifact(service, artifact.id);
  const seen = await look(call, artifact, all, boards.length - 1);
  return {
    ok: true,
    output: [`“${title}” is drawn. Its id is ${artifact.id}.`, ...layers.missing].join('\n'),
    made,
    ...seen.shown,
    store() {
      seen.keep();
      return endDocument(call, made, { sections: boards.length, more: false });
    },
  };
}

/** Tells which board is there, and which one is drawn now. */
function told(
  stepId: string,
  { id: artifactId }: Artifact,
  boards: readonly LooseBoard[],
  index: number,
): ToldEvent[] {
  const about = { stepId, artifactId, pageCount: boards.length };
  return boards.slice(index, index + 2).map(({ name, width, height }, at) => {
    const unit = { kind: 'board', index: index + at, count: boards.length, title: name };
    const page =
      at === 0 ? { index, label: name, preview: { width, height } } : { preview: { kind: 'page' } };
    return { type: 'artifact.writing.page', payload: { ...about, unit, ...page } };
  });
}

const graphicOf = ({ metadata }: Pick<Artifact, 'metadata'>) =>
  metadata['primaryFile'] === CANVAS_JSON ? CANVAS_JSON : undefined;

async function workOn(call: ActingCall, id: string, args: GraphicArgs): Promise<ToolResult> {
  const { service } = call;
  const found = findMainFile(call, id, graphicOf);
  if (!found?.artifact) return { ok: false, output: 'There is no such graphic.' };
  const { artifact, canWrite } = found;
  const before = readScene(service, found.lies.sha256);
  if (!before) return { ok: false, output: UNREADABLE };
  if (!isChange(args)) {
    const files = filesOfArtifact(service, artifact.id);
    const seen = await look(call, artifact, files, (args.board ?? 1) - 1);
    const store = () => (seen.keep(), []);
    return { ok: true, output: drawingAsText(before), ...seen.shown, store };
  }
  if (!canWrite) return { ok: false, output: 'The person may not change it.' };
  const wanted = [args, ...(args.boards ?? [])].flatMap(({ shapes = [] }) => shapes);
  const layers = await layersFor(call, wanted);
  const edited = edit(before, args, layers);
  if (!edited.ok) return refused(edited.issues);
  keepLayers(service, artifact, layers);
  const { scene, board } = edited;
  const changes = drawingChanges(service, artifact, sceneText(scene), scene.shapes);
  const seen = await look(call, artifact, changed(service, artifact, changes), board);
  return {
    ok: true,
    output: ['The graphic is changed.', ...layers.missing].join('\n'),
    made: { artifactId: artifact.id, kind: 'graphic', title: artifact.title },
    ...seen.shown,
    isOvertaken: () => hasChanged(call, found),
    store() {
      seen.keep();
      writeArtifactFiles(service, artifact.id, changes, authorOf(call.run));
      return [];
    },
  };
}

function edit(
  before: EditedScene,
  { remove = [], shapes = [], boards = [], board = 1 }: GraphicArgs,
  layers: ReadyLayers,
): Edited {
  const gone = new Set(remove);
  const missing = remove.filter((id) => !before.shapes.some((shape) => shape.id === id));
  if (missing.length > 0) {
    return {
      ok: false,
      issues: missing.map((id) => ({ path: 'remove', message: `no shape “${id}”` })),
    };
  }
  const left = { ...before, shapes: before.shapes.filter(({ id }) => !gone.has(id)) };
  let edited = withShapes(left, placeLayers(shapes, layers), board - 1);
  for (const one of boards) {
    if (!edited.ok) break;
    edited = withBoard(edited.scene, { ...one, shapes: placeLayers(one.shapes, layers) });
  }
  return edited;
}

function readScene(service: Service, sha256: string): EditedScene | undefined {
  const text = readContent(service, sha256)?.toString();
  const read = text === undefined ? undefined : readDvgScene(text);
  return read?.ok ? read.scene : undefined;
}

function drawingOf(service: Service, id: string): EditedScene | undefined {
  const file = findArtifactFile(service, id, CANVAS_JSON);
  return file && readScene(service, file.sha256);
}

function fileOf(service: Service, scene: EditedScene): ArtifactFile {
  const bytes = Buffer.from(sceneText(scene));
  return { path: CANVAS_JSON, sha256: keepContent(service, bytes), size: bytes.length };
}

function put({ service, run }: ActingCall, id: string, scene: EditedScene): void {
  const artifact = findArtifact(service, id);
  if (!artifact) return;
  const changes = drawingChanges(service, artifact, sceneText(scene), scene.shapes);
  writeArtifactFiles(service, id, changes, authorOf(run));
}

/** The files that it has once these changes are stored. */
function changed(
  service: Service,
  { id }: Artifact,
  changes: readonly FileChange[],
): ArtifactFile[] {
  const paths = new Set(changes.map(({ path }) => path));
  return [
    ...filesOfArtifact(service, id).filter(({ path }) => !paths.has(path)),
    ...changes.filter((change) => change.sha256 !== null),
  ];
}

function keepLayers(service: Service, { id }: Artifact, { files }: ReadyLayers): void {
  for (const file of files.values()) addLayer(service, id, file);
}
