import { XmlElement } from '../../../office/xmlNodes.ts';
import { P, partOf } from '../../read/names.ts';
import { sectionsNow } from '../now/sections.ts';
import type { DeckWriter } from '../writer.ts';

const P14 = 'http://schemas.microsoft.com/office/powerpoint/2010/main';
const SECTIONS = '{521415D9-36F7-43E2-AB2F-B90AF26B5E84}';

/** Programs refuse a deck whose sections name a slide that is gone, or leave one out. */
export function saveSections(writer: DeckWriter, presentation: XmlElement): void {
  const sections = sectionsNow(writer);
  const old = Array.from(presentation.all()).find((one) => one.is(P14, 'sectionLst'));
  if (!old && sections.length === 0) return;
  const ids = new Map(
    old?.elements().map((one) => [one.get('name') ?? '', one.get('id') ?? '']) ?? [],
  );
  const list = new XmlElement(P14, 'sectionLst');
  for (const { name, slides } of withAll(writer, sections)) {
    const section = new XmlElement(P14, 'section');
    section.set('name', name);
    section.set('id', ids.get(name) ?? `{${crypto.randomUUID().toUpperCase()}}`);
    const members = new XmlElement(P14, 'sldIdLst');
    for (const key of slides) {
      const member = new XmlElement(P14, 'sldId');
      member.set('id', key.replace('~', ''));
      members.insert(member);
    }
    section.insert(members);
    list.insert(section);
  }
  const holder = old?.parent ?? extensionOf(presentation);
  holder.insert(list, old);
  if (old) holder.remove(old);
  if (sections.length === 0) holder.parent?.remove(holder);
}

/** Each slide is in one: those before the first section get one without a name. */
function withAll({ now }: DeckWriter, sections: ReturnType<typeof sectionsNow>) {
  const listed = new Set(sections.flatMap(({ slides }) => slides));
  const before = now.slides().flatMap(({ key }) => (listed.has(key) ? [] : [key]));
  return sections.length > 0 && before.length > 0
    ? [{ id: '', name: '', slides: before }, ...sections]
    : sections;
}

function extensionOf(presentation: XmlElement): XmlElement {
  let list = partOf(presentation, 'extLst');
  if (!list) presentation.insert((list = new XmlElement(P, 'extLst')));
  const extension = new XmlElement(P, 'ext');
  extension.set('uri', SECTIONS);
  list.insert(extension);
  return extension;
}
