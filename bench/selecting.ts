import { openWritingHistory } from '../engines/changes/writingHistory.ts';
import { CaretController } from '../engines/document/caret/caretController.ts';
import { EditorCommands } from '../engines/document/commands/editorCommands.ts';
import { CrdtEditor } from '../engines/document/crdtEditor.ts';
import { PageRenderer } from '../engines/document/pages/pageRenderer.ts';
import { documentOf } from '../engines/document/samples/documentOf.ts';
import { startWriting } from '../engines/document/writing/startWriting.ts';
import { startTogether } from '../engines/together/loroInNode.ts';
import { Paginator } from '../engines/text/paginator.ts';
import { engineWith } from '../engines/text/samples/enginesInTests.ts';
import { median, type Topic } from './figures.ts';

const PAGES = 140;
const RUNS = 5;

/** What somebody does to a whole long document, until its pages stand again. */
const selecting: Topic = async () => {
  startTogether();
  const runs = Array.from({ length: RUNS }, changeAll);
  const names = ['chosen', 'made bold', 'plain again by undo', 'cut', 'brought back'];
  return names.map((name, at) => ({
    name: `${PAGES} pages are ${name}`,
    value: median(runs.map((run) => run[at] ?? 0)),
    unit: 'ms',
    goal: 1000,
  }));
};
export default selecting;

function changeAll(): number[] {
  const words = 'What people write in letters and reports is mostly like this. '.repeat(3);
  const document = CrdtEditor.fromDocx(
    documentOf(`<w:p><w:r><w:t>${words}</w:t></w:r></w:p>`.repeat(PAGES * 20)),
  );
  const history = openWritingHistory(document.startWriting(startWriting));
  const view = PageRenderer.fromDocument(document, engineWith(), new Paginator(Infinity));
  view.relayout();
  const caret = new CaretController(document, new EditorCommands(document, { history }), view);
  const acts = [
    () => caret.run((commands) => commands.editorSelectAll(), false),
    () => caret.toggle('bold'),
    () => caret.undo(),
    () => caret.delete(),
    () => caret.undo(),
  ];
  const times = acts.map((act) => {
    const start = performance.now();
    act();
    return performance.now() - start;
  });
  history.free();
  document.free();
  return times;
}
