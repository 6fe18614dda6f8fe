import { copyElement, copyTag } from '../../office/copyElement.ts';
import type { Scope } from '../../office/namespaces.ts';
import { writeElement } from '../../office/writeXml.ts';
import { XmlElement, XmlText } from '../../office/xmlNodes.ts';
import { childOf, W } from '../file/names.ts';
import type { Shown } from './flow.ts';
import { NEW } from './sectionNow.ts';
import type { Writer } from './writer.ts';

/** Writes a paragraph, for a place where these prefixes hold. */
export type WriteParagraph = (shown: Shown, scope: Scope) => string;

/** Other XML for a range of the text. */
export interface Splice {
  start: number;
  end: number;
  xml: string;
}

/** The XML of a part in which `root` holds the text: what differs is written anew, and all else copied. */
export function textNow(
  writer: Writer,
  root: XmlElement,
  write: WriteParagraph,
  others: readonly Splice[] = [],
): string {
  const { now, held } = writer;
  const text = root.origin?.text ?? '';
  const rootId = now.idOf(root);
  const isHere = (id: string) => topOf(writer, id) === rootId;
  const splices = [...now.flows().keys()]
    .filter(isHere)
    .flatMap((holder) => [
      ...splicesIn(writer, holder, (shown, scope) =>
        shown.isTable ? newTable(writer, shown.id, write, scope) : write(shown, scope),
      ),
    ]);
  splices.push(...others);
  const last = now.lastSection();
  if (root === writer.opened.file.body && last) splices.push(...lastSection(writer, root, last));
  const differing = splices.filter(({ start, end, xml }) => text.slice(start, end) !== xml);
  // Those within others first: these take them along.
  const tables = [...now.tables().keys()]
    .filter((id) => held.nodes.elementOf(id) && isHere(id))
    .map((id) => ({ id, origin: held.nodes.elementOf(id)?.origin }))
    .toSorted((one, other) => (other.origin?.start ?? 0) - (one.origin?.start ?? 0));
  for (const { id, origin } of tables) {
    if (!origin) continue;
    const within = differing.filter(({ start, end }) => start > origin.start && end < origin.end);
    const contentOf = (cell: string) => {
      const source = held.nodes.elementOf(cell);
      if (!source?.origin) return newContent(writer, cell, write, origin.inside);
      const { content, contentEnd } = source.origin;
      const from = childOf(source, 'tcPr')?.origin?.end ?? content;
      const own = within.filter(({ start, end }) => start >= from && end <= contentEnd);
      return spliced(text, own, from, contentEnd);
    };
    const { start, end, outside } = origin;
    differing.push({ start, end, xml: writeTable(writer, id, contentOf, outside) });
  }
  return spliced(text, differing, 0, text.length);
}

/** A text that people made: a note, a header, a footer. Nobody may have looked at it yet. */
export function newText(
  writer: Writer,
  holder: string,
  write: WriteParagraph,
  scope: Scope,
): string {
  writer.now.text(NEW + holder);
  return newContent(writer, holder, write, scope);
}

/** What was made since and has no place in the file, as the content of a new cell. */
function newContent(writer: Writer, holder: string, write: WriteParagraph, scope: Scope): string {
  const shown = writer.now.flows().get(holder) ?? [];
  return shown
    .map((one) => (one.isTable ? newTable(writer, one.id, write, scope) : write(one, scope)))
    .join('');
}

const newTable = (writer: Writer, id: string, write: WriteParagraph, scope: Scope): string =>
  writeTable(writer, id, (cell) => newContent(writer, cell, write, scope), scope);

function writeTable(
  { now, held }: Writer,
  id: string,
  contentOf: (cell: string) => string,
  scope: Scope,
): string {
  const { children = [], names } = now.tables().get(id) ?? {};
  if (!names?.size) return '';
  const source = held.nodes.elementOf(id);
  const table = source ? copyTag(source) : new XmlElement(W, 'tbl');
  const copyOf = (element: XmlElement): XmlElement => {
    const name = names.get(element);
    if (name === undefined && !/^(?:sdt|sdtContent|customXml)$/.test(element.local)) {
      return copyElement(element);
    }
    const copy = copyTag(element);
    for (const child of element.elements()) copy.insert(copyOf(child));
    if (name !== undefined && element.is(W, 'tc')) copy.insert(new XmlText(contentOf(name)));
    return copy;
  };
  for (const child of children) table.insert(copyOf(child));
  return writeElement(table, scope);
}

function* lastSection({ held }: Writer, root: XmlElement, last: XmlElement): Iterable<Splice> {
  const old = held.nodes.elementOf(held.nodes.idOf(root) ?? '')?.child(W, 'sectPr');
  if (last === old || !root.origin) return;
  const { contentEnd, inside } = root.origin;
  const { start, end } = old?.origin ?? { start: contentEnd, end: contentEnd };
  yield { start, end, xml: writeElement(last, inside) };
}

/** The text in which something stands. */
function topOf({ now }: Writer, id: string): string {
  let top = id;
  for (let at = now.holderOf(id); at !== undefined; at = now.holderOf(at)) top = at;
  return top;
}

/** What differs in one text or cell of the file. */
function* splicesIn(
  { changes, now, held }: Writer,
  holder: string,
  write: WriteParagraph,
): Iterable<Splice> {
  const { elementOf, groupsOf, listedIn } = held.nodes;
  const flow = now.flows().get(holder) ?? [];
  const own = elementOf(holder);
  // A content control goes with the last of what it held.
  if (!flow.length && own?.origin && own.is(W, 'sdt')) yield { ...own.origin, xml: '' };
  const begun = Map.groupBy(flow, ({ node }) => node);
  for (const group of groupsOf(holder)) {
    let last = elementOf(listedIn(group)?.[0] ?? '')?.origin;
    let at = last?.start ?? 0;
    for (const { id } of changes.kids(group) ?? []) {
      const origin = elementOf(id)?.origin;
      const shown = begun.get(id) ?? [];
      const [only] = shown;
      last = origin ?? last;
      const [start, end] = [origin?.start ?? at, origin?.end ?? at];
      at = end;
      if (shown.length === 1 && only?.element && !only.parts) continue;
      const scope = last?.outside ?? new Map();
      yield { start, end, xml: shown.map((one) => write(one, scope)).join('') };
    }
  }
}

function spliced(text: string, splices: readonly Splice[], from: number, to: number): string {
  const sorted = splices.toSorted((one, other) => one.start - other.start || other.end - one.end);
  let at = from;
  const pieces = sorted.map(({ start, end, xml }) => {
    // Within something that is gone, or that was written with it.
    if (start < at) return '';
    const before = text.slice(at, start);
    at = end;
    return before + xml;
  });
  return pieces.join('') + text.slice(at, to);
}
