import { OfficePackage } from '../../office/officePackage.ts';
import { UnreadableFile } from '../../office/unreadableFile.ts';
import { digestOf } from '../../office/digestOf.ts';
import type { XmlElement } from '../../office/xmlNodes.ts';
import { childOf } from './names.ts';

export interface Target {
  /** A part of the file, or an address outside. */
  name: string;
  external: boolean;
}

/** An opened file, as it came. */
export interface DocumentFile {
  parts: OfficePackage;
  /** The name of the part with the text. */
  main: string;
  body: XmlElement;
  /** The outermost element of the first part of a kind that the text leads to: "styles", "comments". */
  related: (kind: string) => XmlElement | undefined;
  /** Where an id within a part leads. */
  target: (part: string, id: string | undefined) => Target | undefined;
  /** Tells files apart: equal files have the same, whoever opens them. */
  digest: number;
}

export function openDocumentFile(bytes: Uint8Array): DocumentFile {
  const parts = new OfficePackage(bytes);
  const main = parts.related('officeDocument') ?? '';
  const body = childOf(parts.xml(main), 'body');
  if (!body) throw new UnreadableFile('incomplete', 'no text');
  const targets = new Map<string, Map<string, Target>>();
  const targetsOf = (part: string) => {
    let known = targets.get(part);
    if (!known) {
      known = new Map(
        parts
          .relationships(part)
          .map(({ id, target, external }) => [id, { name: target, external }]),
      );
      targets.set(part, known);
    }
    return known;
  };
  return {
    parts,
    main,
    body,
    related: (kind) => parts.xml(parts.related(kind, main) ?? ''),
    target(part, id = '') {
      // A link that was just made has its address where others name a relationship.
      return id.includes(':') ? { name: id, external: true } : targetsOf(part).get(id);
    },
    digest: digestOf(bytes),
  };
}
