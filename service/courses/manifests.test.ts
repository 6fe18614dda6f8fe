import { validateXML } from 'xmllint-wasm';
import { expect, it } from 'vitest';
import type { ZippedFile } from '../common/zipFile.ts';
import { manifestFiles } from './manifests.ts';

const course = {
  id: '7f/é',
  title: 'L’été & <les rivières>\u0007',
  language: 'fr',
  files: ['index.html', "media/l'été (1).svg"],
};
const textOf = (file: ZippedFile) => ('bytes' in file ? Buffer.from(file.bytes).toString() : '');

it.each([
  ['scorm12', true],
  ['scorm12', false],
  ['scorm2004', true],
  ['scorm2004', false],
] as const)(
  'the manifest for %s is what its schemas ask for (scored: %s)',
  async (format, isScored) => {
    const [manifest, ...schemas] = manifestFiles(format, { ...course, isScored });
    const text = manifest ? textOf(manifest) : '';
    const imports = [...text.matchAll(/(http\S+) (\w+\.xsd)/g)].map(
      ([, namespace, file]) => `<xs:import namespace="${namespace}" schemaLocation="${file}"/>`,
    );
    const all = `<xs:schema xmlns:xs="http://www.w3.org/2001/XMLSchema">${imports.join('')}</xs:schema>`;
    const { errors, valid } = await validateXML({
      xml: { fileName: 'imsmanifest.xml', contents: text },
      schema: { fileName: 'all.xsd', contents: all },
      preload: schemas.map((file) => ({ fileName: file.name, contents: textOf(file) })),
    });
    expect(errors).toEqual([]);
    expect(valid).toBe(true);
  },
);
