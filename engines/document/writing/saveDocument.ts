import type { Scope } from '../../office/namespaces.ts';
import { OfficePackage } from '../../office/officePackage.ts';
import { writeElement } from '../../office/writeXml.ts';
import { XmlElement } from '../../office/xmlNodes.ts';
import { childOf, valueOf, W } from '../file/names.ts';
import type { Shown } from './flow.ts';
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
    controls: new Set(),
  };
  const write = ({ id, parts }: Shown, scope: Scope) => {
    const paragraph = now.paragraph(id);
    // A newer version of this program can have added what only it can write.
    if (!paragraph || parts?.[0]?.set['kind'] !== undefined) return sentence(unknown, scope);
    usedLists.add(valueOf(childOf(paragraph.properties, 'numPr'), 'numId') ?? '');
    return writeElement(writeParagraph(held.nodes.elementOf(id), paragraph, writing), scope);
  };
  const text = body.origin?.text ?? '';
  const differing = [...splicesIn(writer, now.idOf(body) ?? '', write)].filter(
    ({ start, end, xml }) => text.slice(start, end) !== xml,
  );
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

function* splicesIn(
  writer: Writer,
  holder: string,
  write: (shown: Shown, scope: Scope) => string,
): Iterable<Splice> {
  const { changes, now, held } = writer;
  const { elementOf, groupsOf, listedIn } = held.nodes;
  const begun = Map.groupBy(now.flow(holder), ({ node }) => node);
  for (const group of groupsOf(holder)) {
    const listed = listedIn(group) ?? [];
    let last = elementOf(listed[0] ?? '')?.origin;
    let at = last?.start ?? 0;
    for (const id of changes.kids(group)?.map((kid) => kid.id) ?? listed) {
      const origin = elementOf(id)?.origin;
      const shown = begun.get(id) ?? [];
      last = origin ?? last;
      const [start, end] = [origin?.start ?? at, origin?.end ?? at];
      at = end;
      const isGone = shown.length === 0 || isEmptied(writer, id);
      if (isGone) yield { start, end, xml: '' };
      else if (!origin || shown.some(({ parts }) => parts)) {
        yield {
          start,
          end,
          xml: shown.map((one) => write(one, last?.outside ?? new Map())).join(''),
        };
      } else yield* splicesIn(writer, id, write);
    }
  }
}

/** A content control goes with the last of what it held. */
const isEmptied = ({ now, held: { nodes } }: Writer, id: string) =>
  nodes.elementOf(id)?.local === 'sdt' &&
  nodes.groupsOf(id).some((group) => nodes.listedIn(group)?.length) &&
  now.flow(id).length === 0;

function spliced(text: string, splices: readonly Splice[]): string {
  let at = 0;
  const pieces = splices.map(({ start, end, xml }) => {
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
