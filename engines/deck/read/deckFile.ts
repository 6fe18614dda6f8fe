import { OfficePackage, type Relationship } from '../../office/officePackage.ts';
import { parseXml } from '../../office/parseXml.ts';
import { UnreadableFile } from '../../office/unreadableFile.ts';
import { decodeXml } from '../../office/xmlBytes.ts';
import type { XmlElement } from '../../office/xmlNodes.ts';
import type { Theme } from './context.ts';
import { R } from '../../office/names.ts';
import { P, partOf } from './names.ts';
import { isOutside, readReference } from './references.ts';
import { readTheme } from './theme.ts';

export interface SlideOfDeck {
  part: string;
  key: string;
}

/** An opened deck: its slides' parts by their order, and what was read of other parts already. */
export interface DeckFile {
  package: OfficePackage;
  presentation: XmlElement;
  presentationPart: string;
  slides: SlideOfDeck[];
  /** Where an id within a part leads, or a reference that stands in its place. */
  target(part: string, id: string | undefined): Relationship | undefined;
  /** The first part of a kind to which another one leads. */
  related(type: string, part: string | undefined): string | undefined;
  theme(part: string | undefined): Theme;
  /** The name by which scenes call a picture, film or sound. */
  mediaName(part: string): string;
  /** The parts of all that was named so far, by their names. */
  mediaParts(): ReadonlyMap<string, string>;
  media(): Map<string, Uint8Array>;
}

export function openDeckFile(source: Uint8Array | OfficePackage): DeckFile {
  const file = source instanceof OfficePackage ? source : new OfficePackage(source);
  const presentationPart = file.related('officeDocument') ?? '';
  const presentation = file.xml(presentationPart);
  if (!presentation?.is(P, 'presentation')) throw new UnreadableFile('incomplete', 'no slides');

  const targetsOf = remembered(
    (part: string) => unlessBroken(() => file.relationships(part)) ?? [],
  );
  const target = (part: string, id = '') =>
    readReference(id) ?? targetsOf(part).find((one) => one.id === id);
  const theme = remembered((part: string) => readTheme(part, readable(file, part)));
  const names = new Map<string, string>();
  return {
    package: file,
    presentation,
    presentationPart,
    slides: slidesOf(presentation, (id) => target(presentationPart, id)?.target ?? ''),
    target,
    related: (type, part) =>
      part === undefined
        ? undefined
        : targetsOf(part).find((one) => one.type === type && !one.external)?.target,
    theme: (part = '') => theme(part),
    mediaName(part) {
      if (isOutside(part)) return part;
      const name = names.get(part) ?? newName(part, new Set(names.values()));
      names.set(part, name);
      return name;
    },
    mediaParts: () => new Map(Array.from(names, ([part, name]) => [name, part])),
    media: () => mediaOf(file, names),
  };
}

/** A part that is read once: the package would keep its tree, and those of all slides need much room. */
export function readOnce(file: OfficePackage, part: string): XmlElement | undefined {
  const bytes = file.bytes(part);
  return bytes && parseXml(decodeXml(bytes).text).root;
}

/** A part that others can do without: nothing when it is missing or broken. */
export const readable = (file: OfficePackage, part = ''): XmlElement | undefined =>
  unlessBroken(() => file.xml(part));

/** What comes of parts that a slide can be shown without; nothing when one of them is broken. */
export function unlessBroken<Value>(read: () => Value): Value | undefined {
  try {
    return read();
  } catch (error) {
    if (error instanceof UnreadableFile) return undefined;
    throw error;
  }
}

function slidesOf(presentation: XmlElement, partOfId: (id: string | undefined) => string) {
  const keys = new Set<string>();
  return (partOf(presentation, 'sldIdLst')?.elements() ?? []).map((row, at) => {
    const id = row.get('id') ?? '';
    // Numbers that were given twice would lead links to the wrong slide.
    const key = id === '' || keys.has(id) ? `${id}-${at + 1}` : id;
    keys.add(key);
    return { part: partOfId(row.get('id', R)), key };
  });
}

/** The last name of the part, which leads out of no folder, with a number where two parts share it. */
function newName(part: string, taken: ReadonlySet<string>): string {
  const name = part.split(/[/\\]/).at(-1) ?? part;
  let free = name;
  for (let number = 2; taken.has(free); number += 1) free = `${number}-${name}`;
  return free;
}

function mediaOf(file: OfficePackage, names: ReadonlyMap<string, string>) {
  const media = new Map<string, Uint8Array>();
  for (const [part, name] of names) {
    const bytes = unlessBroken(() => file.bytes(part));
    if (bytes) media.set(name, bytes);
  }
  return media;
}

function remembered<Value>(read: (name: string) => Value): (name: string) => Value {
  const known = new Map<string, Value>();
  return (name) => {
    const found = known.get(name) ?? read(name);
    known.set(name, found);
    return found;
  };
}
