import type { Scope } from '../../office/namespaces.ts';
import { OfficePackage } from '../../office/officePackage.ts';
import { writeElement } from '../../office/writeXml.ts';
import { XmlElement } from '../../office/xmlNodes.ts';
import { childOf, valueOf, W } from '../file/names.ts';
import { ownPart, type Shown } from './flow.ts';
import { writeParagraph, type Writing } from './writeParagraph.ts';
import type { Writer } from './writer.ts';

/** The file with its changes: what differs is written anew, and all else copied. */
export function saveDocument(writer: Writer, unknown: string): Uint8Array {
  const { opened, lists, now, held } = writer;
  const { parts, main, body } = opened.file;
  const source = parts.save();
  const saved = new OfficePackage(source);
  const usedLists = new Set<string>();
  const writing: Writing = {
    piecesInRun: held.piecesInRun,
    relate: (address) => relationTo(saved, main, address),
    spans: new Set(),
  };
  const write = (shown: Shown, scope: Scope) => {
    const { id } = shown;
    const paragraph = now.paragraph(id);
    // A newer version of this program can have added what only it can write.
    if (!paragraph || ownPart(shown)?.set['kind'] !== undefined) return sentence(unknown, scope);
    usedLists.add(valueOf(childOf(paragraph.properties, 'numPr'), 'numId') ?? '');
    return writeElement(writeParagraph(held.nodes.elementOf(id), paragraph, writing), scope);
  };
  const text = body.origin?.text ?? '';
  const differing = [...now.flows().keys()]
    .flatMap((holder) => [...splicesIn(writer, holder, write)])
    .filter(({ start, end, xml }) => text.slice(start, end) !== xml)
    .toSorted((one, other) => one.start - other.start || other.end - one.end);
  if (!differing.length) return source;
  saved.putText(main, spliced(text, differing), parts);
  lists.write(saved, main, usedLists);
  return saved.save();
}

/** Other XML for a range of the text. */
interface Splice {
  start: number;
  end: number;
  xml: string;
}

/** What differs in one body or cell. */
function* splicesIn(
  { changes, now, held }: Writer,
  holder: string,
  write: (shown: Shown, scope: Scope) => string,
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
      last = origin ?? last;
      const [start, end] = [origin?.start ?? at, origin?.end ?? at];
      at = end;
      if (shown.length > 0 && origin && !shown.some(({ parts }) => parts)) continue;
      const scope = last?.outside ?? new Map();
      yield { start, end, xml: shown.map((one) => write(one, scope)).join('') };
    }
  }
}

function spliced(text: string, splices: readonly Splice[]): string {
  let at = 0;
  const pieces = splices.map(({ start, end, xml }) => {
    // Within something that is gone.
    if (start < at) return '';
    const before = text.slice(at, start);
    at = end;
    return before + xml;
  });
  return pieces.join('') + text.slice(at);
}

function sentence(text: string, scope: Scope): string {
  const letters = new XmlElement(W, 't');
  letters.text = text;
  const run = new XmlElement(W, 'r');
  run.insert(letters);
  const paragraph = new XmlElement(W, 'p');
  paragraph.insert(run);
  return writeElement(paragraph, scope);
}

/** The id of a relationship of this part that leads there. */
function relationTo(parts: OfficePackage, part: string, address: string): string {
  const known = parts.relationships(part).find((one) => one.external && one.target === address);
  return known?.id ?? parts.relate(part, 'hyperlink', address, true);
}
