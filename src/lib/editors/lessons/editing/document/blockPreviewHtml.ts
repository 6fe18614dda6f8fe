import { readProps } from '@dovrane/engines/lessons/flow/blocks.ts';
import { readFlowBlock } from '@dovrane/engines/lessons/flow/lesson.ts';
import { markupToHtml } from '@dovrane/engines/lessons/markup/markupToHtml.ts';
import { safeAddress } from '@dovrane/ui/links/safeAddress.ts';

const escaped = (text: string) =>
  text
    .replaceAll('&', '&amp;')
    .replaceAll('<', '&lt;')
    .replaceAll('>', '&gt;')
    .replaceAll('"', '&quot;');

const list = (items: readonly string[], tag = 'ul') =>
  `<${tag}>${items.map((item) => `<li>${item}</li>`).join('')}</${tag}>`;

const options = (question: string, choices: readonly { text: string; correct: boolean }[]) =>
  `<p>${markupToHtml(question)}</p>${list(
    choices.map(({ text, correct }) => `${correct ? '✓' : '○'} ${markupToHtml(text)}`),
  )}`;

type Preview = (props: unknown, variant: string) => string;

const PREVIEWS: Readonly<Record<string, Preview>> = {
  heading(props, variant) {
    const tag = variant === 'h3' ? 'h3' : 'h2';
    return `<${tag}>${markupToHtml(readProps('heading', props).text)}</${tag}>`;
  },
  paragraph: (props) => `<p>${markupToHtml(readProps('paragraph', props).text)}</p>`,
  quote(props) {
    const { text, author } = readProps('quote', props);
    const cite = author && `<cite>${markupToHtml(author)}</cite>`;
    return `<blockquote>${markupToHtml(text)}</blockquote>${cite}`;
  },
  callout(props) {
    const { kind, body } = readProps('callout', props);
    const mark = kind === 'warning' ? ' data-warning' : '';
    return `<aside${mark}><b>${escaped(kind)}</b> ${markupToHtml(body)}</aside>`;
  },
  list: (props, variant) =>
    list(
      readProps('list', props).items.map(({ text }) => markupToHtml(text)),
      variant === 'numbered' ? 'ol' : 'ul',
    ),
  table(props) {
    const { headers, rows } = readProps('table', props);
    const row = (cells: readonly string[], tag: string) =>
      `<tr>${cells.map((cell) => `<${tag}>${markupToHtml(cell)}</${tag}>`).join('')}</tr>`;
    return `<table>${row(headers, 'th')}${rows.map((cells) => row(cells, 'td')).join('')}</table>`;
  },
  divider: () => '<hr>',
  code_snippet: (props) => `<pre>${escaped(readProps('code_snippet', props).code)}</pre>`,
  image(props) {
    const { image } = readProps('image', props);
    if (!image) return '';
    const credit = image.credit ? `<figcaption>${markupToHtml(image.credit)}</figcaption>` : '';
    return `<figure><img src="${escaped(image.value)}" alt="${escaped(image.alt)}">${credit}</figure>`;
  },
  references(props) {
    const { title, sources } = readProps('references', props);
    const entries = sources.map(({ n, label, url, ...source }, at) => {
      const number = escaped(n || `${at + 1}`);
      const said = [source.title || label, source.authors, source.publisher, source.year];
      const words = said.filter(Boolean).map(markupToHtml).join(', ');
      const address = url && safeAddress(url);
      const link = address
        ? `<a href="${escaped(address)}" target="_blank" rel="noopener noreferrer">${escaped(url)}</a>`
        : escaped(url);
      return `<li id="source-${number}">${number}. ${words}${url && ` — ${link}`}</li>`;
    });
    return `<section><h3>${markupToHtml(title || 'Sources')}</h3><ol>${entries.join('')}</ol></section>`;
  },
  mcq(props) {
    const { question, options: choices } = readProps('mcq', props);
    return options(question, choices);
  },
  multiple_response(props) {
    const { question, options: choices } = readProps('multiple_response', props);
    return options(question, choices);
  },
  matching(props) {
    const { instruction, pairs } = readProps('matching', props);
    return `${instruction && `<p>${markupToHtml(instruction)}</p>`}${list(
      pairs.map(({ left, right }) => `${markupToHtml(left)} ⇄ ${markupToHtml(right)}`),
    )}`;
  },
  accordion: (props) =>
    readProps('accordion', props)
      .items.map(
        ({ title, content }) =>
          `<div><p>▸ ${markupToHtml(title)}</p><div>${markupToHtml(content)}</div></div>`,
      )
      .join(''),
};

/** What a block says, without its player: where no editor of its own stands. `nothing` says it in the person's language. */
export function blockPreviewHtml(stored: unknown, nothing: (type: string) => string): string {
  const { type, variant, props } = readFlowBlock(stored);
  return Object.hasOwn(PREVIEWS, type)
    ? (PREVIEWS[type]?.(props, variant) ?? '')
    : `<p><i>${escaped(nothing(type))}</i></p>`;
}
