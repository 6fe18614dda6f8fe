import { Parser } from 'htmlparser2';

const SILENT: ReadonlySet<string> = new Set(['head', 'script', 'style', 'template', 'title']);
/** What begins and ends a line. */
const LINES: ReadonlySet<string> = new Set(
  'address article blockquote div dl dt h1 h2 h3 h4 h5 h6 hr li ol p pre section table tr ul'.split(
    ' ',
  ),
);
const PARAGRAPHS: ReadonlySet<string> = new Set('blockquote h1 h2 h3 ol p table ul'.split(' '));

/** What a mail says that came as HTML alone. */
export function textOfHtml(html: string): string {
  let text = '';
  let silent = 0;
  const breakLine = (name: string) => {
    if (LINES.has(name)) text += PARAGRAPHS.has(name) ? '\n\n' : '\n';
  };
  const parser = new Parser({
    onopentag(name) {
      if (SILENT.has(name)) silent += 1;
      if (name === 'br') text += '\n';
      else if (name === 'td' || name === 'th') text += ' ';
      else breakLine(name);
    },
    ontext(words) {
      if (silent === 0) text += words.replace(/\s+/g, ' ');
    },
    onclosetag(name) {
      if (SILENT.has(name)) silent -= 1;
      breakLine(name);
    },
  });
  parser.end(html);
  return text
    .replace(/[^\S\n]*\n[^\S\n]*/g, '\n')
    .replace(/[^\S\n]{2,}/g, ' ')
    .replace(/\n{3,}/g, '\n\n')
    .trim();
}
