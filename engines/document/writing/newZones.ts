import type { OfficePackage } from '../../office/officePackage.ts';
import { usualNamespace } from '../../office/namespaces.ts';
import { escapeAttribute } from '../../office/xmlEscapes.ts';
import { W } from '../file/names.ts';
import { NEW } from './sectionNow.ts';
import type { Writer } from './writer.ts';
import { newText, type WriteParagraph } from './writeText.ts';

const TYPE = 'application/vnd.openxmlformats-officedocument.wordprocessingml';

/** Gives headers and footers that people made a part of their own in the saved file. */
export function newZones(
  writer: Writer,
  saved: OfficePackage,
  writeIn: (part: string) => WriteParagraph,
) {
  const { main, body } = writer.opened.file;
  // As around the text, so that what is copied from there means the same.
  const scope = body.origin?.outside ?? new Map([['w', W]]);
  const [prefix = 'w'] = [...scope].find(([, uri]) => usualNamespace(uri) === W) ?? [];
  const declared = [...scope]
    .filter(([name, uri]) => uri !== '' && name !== 'xml')
    .map(([name, uri]) => ` xmlns${name && ':'}${name}="${escapeAttribute(uri)}"`);

  function add(id: string): string {
    const kind = id.includes('-header-') ? 'header' : 'footer';
    let number = 1;
    while (saved.has(`word/${kind}${number}.xml`)) number += 1;
    const part = `word/${kind}${number}.xml`;
    const name = `${prefix && `${prefix}:`}${kind === 'header' ? 'hdr' : 'ftr'}`;
    const bytes = (text: string) => new TextEncoder().encode(text);
    // Its text can lead somewhere, and the part must be there for that.
    saved.put(part, bytes(''), `${TYPE}.${kind}+xml`);
    const content = newText(writer, id, writeIn(part), scope);
    saved.put(part, bytes(`<${name}${declared.join('')}>${content}</${name}>`));
    return saved.relate(main, kind, part);
  }

  return {
    /** Puts the relationships that the file has for them into the text that names them. */
    withTheirs: (text: string) =>
      text.includes(NEW)
        ? text.replaceAll(new RegExp(`"${NEW}(z[^"]+)"`, 'g'), (_, id: string) => `"${add(id)}"`)
        : text,
  };
}
