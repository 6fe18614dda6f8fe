import { writeZip, openZip, readEntry, type ZipEntry } from './zip.ts';
import { usualNamespace } from './namespaces.ts';
import { parseXml, type XmlFile } from './parseXml.ts';
import { partKey, relationshipsOf, resolveTarget, targetOf } from './partNames.ts';
import { UnreadableFile } from './unreadableFile.ts';
import { writeXml } from './writeXml.ts';
import { decodeXml, encodeXml, type Encoded } from './xmlBytes.ts';
import { XmlElement } from './xmlNodes.ts';

export interface Relationship {
  id: string;
  /** The last name of its type, which is the same in all kinds of files: "image", "slideLayout". */
  type: string;
  /** A part of the package, or an address outside. */
  target: string;
  external: boolean;
}

const CONTENT_TYPES = '[Content_Types].xml';
const TYPES = 'http://schemas.openxmlformats.org/package/2006/content-types';
const RELATIONSHIPS = 'http://schemas.openxmlformats.org/package/2006/relationships';
const OFFICE = 'http://schemas.openxmlformats.org/officeDocument/2006/relationships';
const RELATIONSHIPS_TYPE = 'application/vnd.openxmlformats-package.relationships+xml';

interface Part {
  entry: ZipEntry;
  /** Read once, and written again when something in it has changed. */
  xml?: { file: XmlFile; encoded: Encoded };
}

/** An office file as its parts. What nobody changes is saved byte for byte as it was. */
export class OfficePackage {
  readonly #source: Uint8Array;
  readonly #parts = new Map<string, Part>();
  #changed = false;

  constructor(bytes: Uint8Array) {
    this.#source = bytes;
    for (const entry of openZip(bytes)) {
      const key = partKey(entry.name);
      if (this.#parts.has(key)) throw new UnreadableFile('damaged', `${entry.name} is there twice`);
      this.#parts.set(key, { entry });
    }
    if (!this.has(CONTENT_TYPES)) throw new UnreadableFile('incomplete', 'no content types');
  }

  /** The names of all parts, as the file writes them. */
  get names(): string[] {
    return [...this.#parts.values()].map(({ entry }) => entry.name);
  }

  has(name: string): boolean {
    return this.#parts.has(partKey(name));
  }

  bytes(name: string): Uint8Array | undefined {
    const part = this.#parts.get(partKey(name));
    return part && readEntry(written(part));
  }

  /** The tree of a part, to read and to change; undefined when it is missing. */
  xml(name: string): XmlElement | undefined {
    const part = this.#parts.get(partKey(name));
    if (!part) return undefined;
    if (!part.xml) {
      const encoded = decodeXml(readEntry(part.entry));
      part.xml = { encoded, file: parseXml(encoded.text) };
    }
    return part.xml.file.root;
  }

  /** Takes another text for a part that was read here or in `source`, written as that is. */
  putText(name: string, text: string, source: OfficePackage = this): void {
    source.xml(name);
    const encoded = source.#parts.get(partKey(name))?.xml?.encoded;
    if (encoded) this.put(name, encodeXml({ ...encoded, text }));
  }

  contentType(name: string): string | undefined {
    const types = this.#needed(CONTENT_TYPES);
    const key = partKey(name);
    const extension = key.slice(key.lastIndexOf('.') + 1);
    let usual: string | undefined;
    for (const one of types.elements()) {
      if (partKey(one.get('PartName') ?? '') === key) return one.get('ContentType');
      if (one.get('Extension')?.toLowerCase() === extension) usual = one.get('ContentType');
    }
    return usual;
  }

  /** Adds a part, or takes another content for it. */
  put(name: string, bytes: Uint8Array, contentType?: string): void {
    const known = this.#parts.get(partKey(name));
    const entry = { name: known?.entry.name ?? name, content: { bytes } };
    this.#parts.set(partKey(name), { entry });
    this.#changed = true;
    if (contentType === undefined || this.contentType(name) === contentType) return;
    this.#forgetType(name);
    const types = this.#needed(CONTENT_TYPES);
    const override = new XmlElement(TYPES, 'Override');
    override.set('PartName', targetOf(name));
    override.set('ContentType', contentType);
    types.insert(override);
  }

  /** Takes a part away with its own relationships; those that lead to it are for whoever knows why it goes. */
  drop(name: string): void {
    const gone = [partKey(name), partKey(relationshipsOf(name))].filter((key) =>
      this.#parts.delete(key),
    );
    if (gone.length === 0) return;
    this.#changed = true;
    this.#forgetType(name);
  }

  #forgetType(name: string): void {
    const types = this.#needed(CONTENT_TYPES);
    const key = partKey(name);
    for (const one of types.elements()) {
      if (partKey(one.get('PartName') ?? '') === key) types.remove(one);
    }
  }

  /** Where a part leads; the package itself is ''. */
  relationships(of = ''): Relationship[] {
    const rows = this.xml(relationshipsOf(of))?.elements() ?? [];
    return rows.map((row) => {
      const external = row.get('TargetMode') === 'External';
      const target = row.get('Target') ?? '';
      return {
        id: row.get('Id') ?? '',
        type: lastName(row.get('Type') ?? ''),
        target: external ? target : this.#asNamed(resolveTarget(of, target)),
        external,
      };
    });
  }

  /** The first part of that type that a part leads to. */
  related(type: string, of = ''): string | undefined {
    return this.relationships(of).find((one) => one.type === type && !one.external)?.target;
  }

  /** The id of the new relationship. */
  relate(of: string, type: string, target: string, external = false): string {
    const name = relationshipsOf(of);
    if (!this.has(name))
      this.put(name, new TextEncoder().encode(NO_RELATIONSHIPS), RELATIONSHIPS_TYPE);
    const rows = this.#needed(name);
    const ids = new Set(rows.elements().map((row) => row.get('Id')));
    let number = ids.size + 1;
    while (ids.has(`rId${number}`)) number += 1;
    const row = new XmlElement(RELATIONSHIPS, 'Relationship');
    row.set('Id', `rId${number}`);
    row.set('Type', type.includes(':') ? type : `${OFFICE}/${type}`);
    row.set('Target', external ? target : targetOf(target));
    if (external) row.set('TargetMode', 'External');
    rows.insert(row);
    return `rId${number}`;
  }

  unrelate(of: string, id: string): void {
    const rows = this.xml(relationshipsOf(of));
    for (const row of rows?.elements() ?? []) if (row.get('Id') === id) rows?.remove(row);
  }

  /** The file as it is now; its own bytes when nothing has changed. */
  save(): Uint8Array {
    const parts = [...this.#parts.values()];
    if (!this.#changed && !parts.some(isRewritten)) return this.#source;
    return writeZip(parts.map(written));
  }

  #needed(name: string): XmlElement {
    const root = this.xml(name);
    if (!root) throw new UnreadableFile('incomplete', name);
    return root;
  }

  #asNamed(name: string): string {
    return this.#parts.get(partKey(name))?.entry.name ?? name;
  }
}

const NO_RELATIONSHIPS = `<?xml version="1.0" encoding="UTF-8" standalone="yes"?>
<Relationships xmlns="${RELATIONSHIPS}"/>`;

const lastName = (type: string) => usualNamespace(type).split('/').at(-1) ?? '';

const isRewritten = ({ xml }: Part) => xml?.file.root.changed === true;

function written(part: Part): ZipEntry {
  const { entry, xml } = part;
  if (!xml || !isRewritten(part)) return entry;
  const bytes = encodeXml({ ...xml.encoded, text: writeXml(xml.file) });
  return { name: entry.name, content: { bytes } };
}
