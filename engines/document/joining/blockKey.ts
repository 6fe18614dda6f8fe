import { escapeText } from '../../office/xmlEscapes.ts';
import { XmlElement } from '../../office/xmlNodes.ts';
import { W } from '../file/names.ts';
import { isCommentMark } from '../writing/commentMarks.ts';

/**
 * Equal for blocks of a file and of its later versions that say the same in the same look. Comments do not count: their
 * marks are written anew with each save, and cut letters into other runs.
 */
export function blockKey(block: XmlElement): string {
  const written: string[] = [];
  write(block, written);
  return written.join('');
}

function write(element: XmlElement, written: string[]): void {
  const { text = '', start = 0, content = 0 } = element.origin ?? {};
  written.push(text.slice(start, content).replace(/\s*\/?>$/, '>'));
  let look: string | undefined;
  for (const child of element.children) {
    if (!(child instanceof XmlElement)) {
      written.push(child.source);
    } else if (child.is(W, 'r')) {
      const properties = child.child(W, 'rPr');
      const content = child.elements().filter((one) => one !== properties && !isCommentMark(one));
      const own = properties?.children.length ? blockKey(properties) : '';
      if (content.length > 0 && own !== look) written.push('<r>', (look = own));
      for (const one of content) {
        if (one.is(W, 't')) written.push(escapeText(one.text));
        else write(one, written);
      }
    } else if (!isCommentMark(child)) {
      look = undefined;
      write(child, written);
    }
  }
  written.push('</>');
}
