import { CrdtEditor } from '../engines/document/crdtEditor.ts';
import { PageRenderer } from '../engines/document/pages/pageRenderer.ts';
import { documentOf } from '../engines/document/samples/documentOf.ts';
import { startWriting } from '../engines/document/writing/startWriting.ts';
import { OfficePackage } from '../engines/office/officePackage.ts';
import { UnreadableFile } from '../engines/office/unreadableFile.ts';
import { openHistory } from '../engines/together/history.ts';
import { startTogether } from '../engines/together/loroInNode.ts';
import { Paginator } from '../engines/text/paginator.ts';
import { engineWith } from '../engines/text/samples/enginesInTests.ts';
import { median, type Topic } from './figures.ts';
import { changedPages } from './office/changedPages.ts';
import { publicFiles } from './office/publicFiles.ts';

const PAGES = 300;
const RUNS = 9;
const COMMENTS = 200;

/** Whether documents keep all that they hold when somebody writes in them, and what a letter costs. */
const writing: Topic = async () => {
  startTogether();
  const files = publicFiles().filter(({ name }) => name.endsWith('.docx'));
  const kept = files.map(({ bytes }) => keepsAll(bytes)).filter((keeps) => keeps !== undefined);
  const shown = changedPages();
  const runs = Array.from({ length: RUNS }, writeInLong);
  const middle = (figure: (run: (typeof runs)[number]) => number) => median(runs.map(figure));
  return [
    {
      name: `documents that lose something, of ${kept.length}`,
      value: kept.filter((keeps) => !keeps).length,
      unit: '',
      goal: 0,
    },
    {
      name: `documents that LibreOffice shows with other changes, of ${shown.length}`,
      value: shown.filter(({ fault }) => fault !== undefined).length,
      unit: '',
      goal: 0,
    },
    {
      name: `the first letter in ${PAGES} pages`,
      value: middle(({ first }) => first),
      unit: 'ms',
      goal: 15,
    },
    {
      name: 'each letter after it, and reading it',
      value: middle(({ next }) => next),
      unit: 'ms',
      goal: 15,
    },
    {
      name: 'a letter, until it stands on its page',
      value: middle(({ letter }) => letter),
      unit: 'ms',
      goal: 50,
    },
    {
      name: 'a new paragraph, until it does',
      value: middle(({ paragraph }) => paragraph),
      unit: 'ms',
      goal: 50,
    },
    { name: 'saving them', value: middle(({ save }) => save), unit: 'ms', goal: 100 },
    {
      name: `and with ${COMMENTS} comments`,
      value: middle(({ comments }) => comments),
      unit: 'ms',
      goal: 100,
    },
  ];
};
export default writing;

/** Writes one letter and looks for anything else that differs, then takes it back. Undefined for broken files. */
function keepsAll(bytes: Uint8Array): boolean | undefined {
  const document = open(bytes);
  if (!document) return undefined;
  const first = shownBy(document);
  const history = openHistory(document.startWriting(startWriting), 'edit');
  const written = first.findIndex((_, block) => document.insertText(block, 0, 'x'));
  const saved = document.toDocx('');
  const again = shownBy(open(saved) ?? document);
  const [before, after] = [new OfficePackage(bytes), new OfficePackage(saved)];
  const main = before.related('officeDocument');
  const isSame =
    again.length === first.length &&
    again.every((block, at) => at === written || block === first[at]) &&
    before.names.every((part) => part === main || isEqual(before.bytes(part), after.bytes(part)));
  history.undo();
  const isBack = document.toDocx('') === bytes;
  history.free();
  document.free();
  return isSame && isBack;
}

const isEqual = (one: Uint8Array = new Uint8Array(), other: Uint8Array = new Uint8Array()) =>
  Buffer.from(one).equals(other);

/** Some files are broken on purpose, or locked. */
function open(bytes: Uint8Array): CrdtEditor | undefined {
  try {
    return CrdtEditor.fromDocx(bytes);
  } catch (error) {
    if (error instanceof UnreadableFile) return undefined;
    throw error;
  }
}

const shownBy = (document: CrdtEditor) =>
  Array.from({ length: document.blockCount() }, (_, block) =>
    [
      document.paragraphRunsJson(block),
      document.paragraphPropsJson(block),
      document.paragraphImagesJson(block),
      document.tableGridJson(block),
    ].join(),
  );

/** Usual text, some twenty paragraphs on each page, written in at its middle. */
function writeInLong() {
  const words =
    '<w:r><w:t>What people write in letters and reports is mostly like this.</w:t></w:r>';
  const bold = '<w:r><w:rPr><w:b/></w:rPr><w:t>Some words are bold.</w:t></w:r>';
  const document = CrdtEditor.fromDocx(
    documentOf(`<w:p>${words}${bold}${words}</w:p>`.repeat(PAGES * 20)),
  );
  document.paragraphText(document.blockCount() - 1);
  document.startWriting(startWriting);
  const block = document.blockCount() / 2;
  const letter = () => {
    document.insertText(block, 5, 'x');
    document.paragraphRunsJson(block);
  };
  const [first, next] = [timeOf(letter), timeOf(letter)];
  const pages = PageRenderer.fromDocument(document, engineWith(), new Paginator(Infinity));
  pages.relayout();
  const paint = (changed?: number) => {
    pages.relayout(changed);
    pages.renderPage(pages.blockOrigin(block)?.page ?? 0);
  };
  paint();
  const taken = {
    first,
    next,
    letter: timeOf(() => {
      document.insertText(block, 5, 'x');
      paint(block);
    }),
    paragraph: timeOf(() => {
      document.splitBlock(block, 5);
      paint();
    }),
    save: timeOf(() => document.toDocx('')),
    comments: timeOf(() => {
      for (let id = 1; id <= COMMENTS; id += 1) {
        const about = id * 20;
        document.addComment(about, id, 'Ada', '2027-01-01T10:00:00Z', 'Is this so?');
        document.setCommentAnchor(id, about, 5, about, 20);
      }
      document.toDocx('');
    }),
  };
  document.free();
  return taken;
}

function timeOf(run: () => void): number {
  const begun = performance.now();
  run();
  return performance.now() - begun;
}
