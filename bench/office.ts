import { zipSync } from 'fflate';
import { OfficePackage } from '../engines/office/officePackage.ts';
import { UnreadableFile } from '../engines/office/unreadableFile.ts';
import { XmlText } from '../engines/office/xmlNodes.ts';
import { median, type Topic } from './figures.ts';
import { publicFiles, type PublicFile } from './office/publicFiles.ts';

/** Whether office files come back as they were, and how fast. */
const office: Topic = async () => {
  const files = publicFiles();
  const opened = files.flatMap((file) => {
    const parts = open(file);
    return parts ? [{ ...file, parts }] : [];
  });
  const touched = opened.filter(({ bytes, parts }) => parts.save() !== bytes);
  const others = opened.reduce((sum, { parts }) => sum + changedBeside(parts), 0);
  const decks = opened
    .filter(({ name, bytes }) => name.endsWith('.pptx') && bytes.length > 500_000)
    .map(({ bytes }) => savingAgainstPacking(bytes));
  return [
    {
      name: `files that come back changed, of ${opened.length}`,
      value: touched.length,
      unit: '',
      goal: 0,
    },
    { name: 'other parts that differ after one changed word', value: others, unit: '', goal: 0 },
    { name: 'saving a large deck, against packing it', value: median(decks), unit: 'x', goal: 0.2 },
  ];
};
export default office;

/** Some files are broken on purpose, or locked. */
function open({ bytes }: PublicFile): OfficePackage | undefined {
  try {
    const parts = new OfficePackage(bytes);
    for (const name of parts.names) if (/\.(xml|rels)$/i.test(name)) parts.xml(name);
    return parts;
  } catch (error) {
    if (error instanceof UnreadableFile) return undefined;
    throw error;
  }
}

/** Changes a word, and counts the parts that are not as before though it does not stand in them. */
function changedBeside(parts: OfficePackage): number {
  for (const part of parts.names) {
    if (!/(document|slide\d+|sharedStrings)\.xml$/i.test(part)) continue;
    const word = [...(parts.xml(part)?.nodes() ?? [])].find(
      (node) => node instanceof XmlText && node.parent?.local === 't' && node.text.trim() !== '',
    );
    if (!word?.parent) continue;
    const before = new Map(parts.names.map((name) => [name, parts.bytes(name)]));
    word.parent.text = `${word.parent.text}!`;
    const saved = new OfficePackage(parts.save());
    const differ = (name: string) =>
      !Buffer.from(saved.bytes(name) ?? []).equals(before.get(name) ?? Buffer.of());
    return saved.names.filter((name) => name !== part && differ(name)).length;
  }
  return 0;
}

function savingAgainstPacking(bytes: Uint8Array): number {
  const parts = new OfficePackage(bytes);
  const slide = parts.names.find((name) => /slides\/slide\d+\.xml$/.test(name)) ?? '';
  parts.xml(slide)?.set('changed', 'yes');
  const all = Object.fromEntries(
    parts.names.map((name) => [name, parts.bytes(name) ?? Buffer.of()]),
  );
  const start = performance.now();
  parts.save();
  const saved = performance.now();
  zipSync(all);
  return (saved - start) / (performance.now() - saved);
}
