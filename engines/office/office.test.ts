import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, it } from 'vitest';
import { checkDocxArchive } from './archiveGuard.ts';
import { OfficePackage } from './officePackage.ts';
import { parseXml } from './parseXml.ts';
import { viewOf } from './zipRecords.ts';
import { openZip, readEntry, writeZip } from './zip.ts';
import { writeXml } from './writeXml.ts';
import { XmlElement, XmlText } from './xmlNodes.ts';

const folder = join(import.meta.dirname, 'samples');
const samples = readdirSync(folder).filter((name) => !name.endsWith('.txt'));
const sample = (name: string) => new Uint8Array(readFileSync(join(folder, name)));
const encode = (text: string) => new TextEncoder().encode(text);

it.each(samples)('gives %s back as it was, with a changed word only that part is new', (name) => {
  const bytes = sample(name);
  expect(checkDocxArchive(bytes)).toMatchObject({ ok: true });
  const file = new OfficePackage(bytes);
  const before = new Map(file.names.map((part) => [part, file.bytes(part)]));
  const main = file.related('officeDocument') ?? '';
  const written = [file.related('sharedStrings', main), file.related('slide', main), main]
    .filter((part) => part !== undefined)
    .flatMap((part) => {
      const word = [...(file.xml(part)?.nodes() ?? [])].find(isWord);
      return word ? [{ part, word }] : [];
    })[0];
  expect(file.save()).toBe(bytes);
  if (!written) return;

  const { part, word } = written;
  const old = new TextDecoder().decode(before.get(part));
  if (word.parent) word.parent.text = 'A & B';
  const saved = new OfficePackage(file.save());
  expect(saved.names).toEqual(file.names);
  const changed = saved.names.filter(
    (one) => !Buffer.from(saved.bytes(one) ?? []).equals(before.get(one) ?? Buffer.of()),
  );
  expect(changed).toEqual([part]);
  const now = new TextDecoder('utf-8', { ignoreBOM: true }).decode(saved.bytes(part));
  const [head = ''] = now.split('A &amp; B');
  expect(old.startsWith(head.replace('\ufeff', ''))).toBe(true);
  expect(old.endsWith(now.slice(head.length + 'A &amp; B'.length))).toBe(true);
});

const isWord = (node: XmlElement | XmlText): node is XmlText =>
  node instanceof XmlText && node.text.trim() !== '' && node.parent?.local === 't';

it('adds parts that others lead to, and takes them away again', () => {
  const file = new OfficePackage(sample('endnotes.docx'));
  const main = file.related('officeDocument') ?? '';
  file.put('word/media/new.png', Uint8Array.of(1, 2, 3), 'image/png');
  const id = file.relate(main, 'image', 'word/media/new.png');
  const web = file.relate(main, 'hyperlink', 'https://example.org/?a=1&b=2', true);
  const saved = new OfficePackage(file.save());
  expect(saved.contentType('word/media/new.png')).toBe('image/png');
  expect(saved.relationships(main).filter((one) => one.id === id || one.id === web)).toEqual([
    { id, type: 'image', target: 'word/media/new.png', external: false },
    { id: web, type: 'hyperlink', target: 'https://example.org/?a=1&b=2', external: true },
  ]);
  saved.unrelate(main, id);
  saved.drop('word/media/new.png');
  const last = new OfficePackage(saved.save());
  expect(last.contentType('word/media/new.png')).toBeUndefined();
  expect(last.relationships(main)).toHaveLength(file.relationships(main).length - 1);
});

it('refuses what an archive only claims to be', () => {
  const zip = (text: string) => writeZip([{ name: 'a', content: { bytes: encode(text) } }]);
  const directoryOf = (bytes: Uint8Array) => viewOf(bytes).getUint32(bytes.length - 6, true);
  const claiming = (size: number, packed?: number) => {
    const bytes = zip('0'.repeat(100_000));
    const at = directoryOf(bytes);
    viewOf(bytes).setUint32(at + 24, size, true);
    if (packed !== undefined) viewOf(bytes).setUint32(at + 20, packed, true);
    return bytes;
  };
  const read = (bytes: Uint8Array) => () => openZip(bytes).map(readEntry);
  expect(read(zip('as it is'))()).toEqual([encode('as it is')]);
  expect(read(claiming(100))).toThrow('damaged');
  expect(read(claiming(200_000))).toThrow('damaged');
  expect(read(claiming(100_000, 20))).toThrow('damaged');
  expect(read(encode('no zip at all, but long enough'))).toThrow('not-a-zip');
  expect(read(Uint8Array.of(0xd0, 0xcf, 0x11, 0xe0, 0, 0))).toThrow('encrypted-or-old');

  const check = (bytes: Uint8Array) => checkDocxArchive(bytes);
  const counting = (entries: number) => {
    const bytes = zip('x');
    viewOf(bytes).setUint16(bytes.length - 12, entries, true);
    return bytes;
  };
  expect(check(zip('x'))).toEqual({ ok: true, entries: 1, unpacked: 1 });
  expect(check(encode('short'))).toEqual({ ok: false, reason: 'not-a-zip' });
  expect(check(counting(2))).toEqual({ ok: false, reason: 'not-a-zip' });
  expect(check(counting(10_001))).toEqual({ ok: false, reason: 'too-many-entries' });
  expect(check(counting(65_535))).toEqual({ ok: false, reason: 'zip64' });
  expect(check(claiming(600_000_000))).toEqual({ ok: false, reason: 'too-large' });
  expect(check(claiming(9_000_000, 0))).toEqual({ ok: false, reason: 'ratio' });
});

it('changes a tree without touching the rest of its text', () => {
  const source = `<?xml version="1.0"?>\n<a:list  xmlns:a="urn:a" xmlns="urn:b"><a:one b = 'x&amp;y'/>\r\n<two>&lt; 1<![CDATA[ & 2]]></two ><!-- three --></a:list>\n`;
  const file = parseXml(source);
  const { root } = file;
  const [one, two] = [root.child('urn:a', 'one'), root.child('urn:b', 'two')];
  expect([one?.get('b'), two?.text]).toEqual(['x&y', '< 1 & 2']);
  expect(writeXml(file)).toBe(source);
  one?.set('b', 'a"b\n');
  one?.set('c', '1', 'urn:c');
  expect(writeXml(file)).toBe(
    source.replace(`b = 'x&amp;y'/>`, `xmlns:ns1="urn:c" b="a&quot;b&#10;" ns1:c="1"/>`),
  );
  if (two) root.remove(two);
  const moved = parseXml('<x xmlns:a="urn:other"><a:y z="1"/></x>').root.child('urn:other', 'y');
  if (moved) root.insert(moved, one);
  const again = parseXml(writeXml(file)).root;
  expect(again.elements().map(({ namespace, local }) => `${namespace} ${local}`)).toEqual([
    'urn:other y',
    'urn:a one',
  ]);
});

it('reads parts in UTF-16, and refuses trees that cannot be trusted', () => {
  const utf16 = (text: string) => new Uint8Array(Buffer.from(`\ufeff${text}`, 'utf16le'));
  const file = new OfficePackage(sample('endnotes.docx'));
  file.put('a.xml', utf16('<a>ö</a>'));
  const root = file.xml('a.xml');
  if (root) root.text = 'ä';
  expect(new OfficePackage(file.save()).bytes('a.xml')).toEqual(utf16('<a>ä</a>'));
  for (const broken of [
    '<!DOCTYPE a [<!ENTITY b "c">]><a>&b;</a>',
    '<a><b></a></b>',
    '<a>',
    '<a/><b/>',
    '<a b="<"/>',
    '<a:b/>',
    '<a>'.repeat(3000) + '</a>'.repeat(3000),
  ]) {
    expect(() => parseXml(broken), broken.slice(0, 40)).toThrow('bad-xml');
  }
});
