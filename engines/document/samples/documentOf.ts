import { writeZip } from '../../office/zip.ts';
import { R } from '../../office/names.ts';
import { W, W14, W15 } from '../file/names.ts';

const PACKAGE = 'http://schemas.openxmlformats.org/package/2006';
const NAMESPACES = `xmlns:w="${W}" xmlns:r="${R}" xmlns:w14="${W14}" xmlns:w15="${W15}"`;

/** Parts by the last word of their relationship, and their outermost elements. */
const PARTS: Readonly<Record<string, string>> = {
  styles: 'w:styles',
  numbering: 'w:numbering',
  settings: 'w:settings',
  footnotes: 'w:footnotes',
  comments: 'w:comments',
  commentsExtended: 'w15:commentsEx',
  header: 'w:hdr',
};

/** A small file of this body, with other parts as far as they are given. Its relationships are named as the parts are. */
export function documentOf(body: string, parts: Readonly<Record<string, string>> = {}): Uint8Array {
  const entry = (name: string, text: string) => ({
    name,
    content: { bytes: new TextEncoder().encode(text) },
  });
  const relationships = (rows: readonly (readonly [string, string])[]) =>
    `<Relationships xmlns="${PACKAGE}/relationships">${rows
      .map(([id, type]) => `<Relationship Id="${id}" Type="${R}/${type}" Target="${id}.xml"/>`)
      .join('')}</Relationships>`;
  return writeZip([
    entry('[Content_Types].xml', `<Types xmlns="${PACKAGE}/content-types"/>`),
    entry('_rels/.rels', relationships([['document', 'officeDocument']])),
    entry('_rels/document.xml.rels', relationships(Object.keys(parts).map((name) => [name, name]))),
    entry('document.xml', `<w:document ${NAMESPACES}><w:body>${body}</w:body></w:document>`),
    ...Object.entries(parts).map(([name, text]) =>
      entry(`${name}.xml`, `<${PARTS[name]} ${NAMESPACES}>${text}</${PARTS[name]}>`),
    ),
  ]);
}
