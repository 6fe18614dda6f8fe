import { OUTERMOST, usualNamespace, type Scope } from './namespaces.ts';
import { UnreadableFile } from './unreadableFile.ts';
import { splitName, XmlElement, XmlText } from './xmlNodes.ts';

/** A file of XML: what stands around its one outermost element is kept as it is. */
export interface XmlFile {
  before: string;
  root: XmlElement;
  after: string;
}

const DEEPEST = 2_000;
/** The name, the attributes, and the slash of an element without content. */
const TAG = /<([^\s<>/="']+)((?:\s+[^\s<>/="']+\s*=\s*(?:"[^"<]*"|'[^'<]*'))*)\s*(\/?)>/y;
const DECLARED = /\sxmlns(?::([^\s=]+))?\s*=\s*(?:"([^"]*)"|'([^']*)')/g;

export function parseXml(text: string): XmlFile {
  /** The elements that are open, and their names as written. */
  const open: { element: XmlElement; name: string }[] = [];
  let root: XmlElement | undefined;
  let at = 0;
  while (at < text.length) {
    const inner = open.at(-1);
    const sign = text.indexOf('<', at);
    const end = sign < 0 ? text.length : sign;
    if (end > at) {
      if (inner) inner.element.adopt(new XmlText(text.slice(at, end)));
      else if (/[^\s]/.test(text.slice(at, end))) fail('text outside the outermost element', at);
    }
    at = end;
    if (sign < 0) break;
    const next = text[at + 1];
    if (next === '/') {
      at = close(text, at, open.pop());
    } else if (next === '!' || next === '?') {
      const after = skipAside(text, at);
      inner?.element.adopt(new XmlText(text.slice(at, after)));
      at = after;
    } else {
      TAG.lastIndex = at;
      const [, name = '', declared = '', slash] = TAG.exec(text) ?? fail('a broken tag', at);
      if (!inner && root) fail('a second outermost element', at);
      const outside = inner?.element.origin?.inside ?? OUTERMOST;
      const inside = declared.includes('xmlns') ? declaredIn(declared, outside) : outside;
      const [prefix, local] = splitName(name);
      const namespace = inside.get(prefix) ?? fail(`the unknown prefix ${prefix}`, at);
      const content = TAG.lastIndex;
      const origin = {
        text,
        start: at,
        content,
        contentEnd: content,
        end: content,
        outside,
        inside,
      };
      const element = new XmlElement(usualNamespace(namespace), local, origin);
      root ??= element;
      inner?.element.adopt(element);
      if (!slash) open.push({ element, name });
      if (open.length > DEEPEST) fail('too many levels', at);
      at = content;
    }
  }
  if (!root?.origin || open.length > 0) return fail('the end is missing', at);
  return { before: text.slice(0, root.origin.start), root, after: text.slice(root.origin.end) };
}

function close(
  text: string,
  at: number,
  open: { element: XmlElement; name: string } | undefined,
): number {
  const end = text.indexOf('>', at);
  const origin = open?.element.origin;
  if (!origin || end < 0 || text.slice(at + 2, end).trimEnd() !== open.name) {
    return fail('a tag that closes nothing', at);
  }
  origin.contentEnd = at;
  origin.end = end + 1;
  return end + 1;
}

/** Behind a comment, an instruction or plain characters. A document type could declare anything: none is read. */
function skipAside(text: string, at: number): number {
  const [begin, last] =
    [
      ['<?', '?>'],
      ['<!--', '-->'],
      ['<![CDATA[', ']]>'],
      // Old drawings say with these for which programs a part is.
      ['<![if ', ']>'],
      ['<![endif', ']>'],
    ].find(([begin = '']) => text.startsWith(begin, at)) ?? fail('a document type', at);
  const end = text.indexOf(last ?? '', at + (begin ?? '').length);
  return end < 0 ? fail('no end', at) : end + (last ?? '').length;
}

function declaredIn(attributes: string, outside: Scope): Scope {
  const inside = new Map(outside);
  for (const [, prefix = '', double, single] of attributes.matchAll(DECLARED)) {
    inside.set(prefix, double ?? single ?? '');
  }
  return inside;
}

function fail(what: string, at: number): never {
  throw new UnreadableFile('bad-xml', `${what} at ${at}`);
}
