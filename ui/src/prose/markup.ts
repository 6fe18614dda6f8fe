/*
 * Turns Markdown into a string of HTML. A fresh reader parses the text into block records; blocks
 * and block walk them and call each other again for quotes and list items, while words and mark do
 * the same for the parts within a line. Text is escaped where it enters the string, and what comes
 * back from these functions is finished markup that must not be escaped again.
 */
import type { Block, List, Table } from './blocks.ts';
import { MarkdownReader } from './reader.ts';
import type { Part, Words } from './words.ts';

/** Markdown as markup for other programs, such as a letter in which it is pasted: only what `Prose` draws as well. */
export const markupOf = (markdown: string): string => blocks(new MarkdownReader().read(markdown));

const blocks = (all: readonly Block[]): string => all.map(block).join('\n');

function block(one: Block): string {
  switch (one.kind) {
    case 'paragraph':
      return tag('p', words(one.words));
    case 'heading':
      return tag(`h${one.depth}`, words(one.words));
    case 'quote':
      return tag('blockquote', blocks(one.inside));
    case 'list':
      return list(one);
    case 'code':
      return tag('pre', tag('code', escaped(one.code)));
    case 'table':
      return table(one);
    case 'rule':
      return '<hr>';
  }
}

/**
 * Three cases of done: undefined gives a plain item, true puts ☑ before its words, and false puts
 * ☐. The signs are characters rather than input elements, so they survive as text.
 */
function list({ start, items }: List): string {
  const lines = items.map(({ done, words: first, inside }) => {
    const sign = done === undefined ? '' : done ? '☑ ' : '☐ ';
    return tag('li', sign + words(first) + blocks(inside));
  });
  // Compared with undefined, not for truth, so a list that starts at 0 stays an ordered list with
  // start 0.
  if (start === undefined) return tag('ul', lines.join(''));
  return `<ol start="${start}">${lines.join('')}</ol>`;
}

function table({ align, head, rows }: Table): string {
  // Alignment is looked up by the position of the cell, so head and rows share one array; a column
  // without an entry falls back to left.
  const row = (name: string, cells: readonly Words[]) =>
    tag(
      'tr',
      cells
        .map((cell, at) => `<${name} align="${align[at] ?? 'left'}">${words(cell)}</${name}>`)
        .join(''),
    );
  const body = rows.map((cells) => row('td', cells)).join('');
  return `<table border="1">${row('th', head)}${body}</table>`;
}

/**
 * The text comes first, then each part followed by its own after. With text "a ", a strong part
 * holding "b" and after " c", the result reads "a b c" with only b inside the strong element.
 */
const words = ({ text, parts }: Words): string =>
  escaped(text) + parts.map((part) => mark(part) + escaped(part.after)).join('');

/**
 * Kinds without a case of their own (strong, em, del) double as element names in the default
 * branch, so a new kind with an inside would become an element of that name.
 */
function mark(part: Part): string {
  switch (part.kind) {
    case 'code':
      return tag('code', escaped(part.code));
    // Escaping comes before the line breaks are put in; the other way round, the break elements
    // themselves would be escaped and show as text.
    case 'formula':
      return escaped(part.source).replaceAll('\n', '<br>');
    // Just the alternative text goes along, never the path of the image.
    case 'image':
      return escaped(part.alt);
    case 'break':
      return '<br>';
    case 'link':
      // An address without a host leads nowhere from there.
      return /^\w+:/.test(part.href)
        ? `<a href="${escaped(part.href)}">${words(part.inside)}</a>`
        : words(part.inside);
    default:
      return tag(part.kind, words(part.inside));
  }
}

/**
 * Expects inside to be markup already: plain text has to pass through escaped first.
 */
const tag = (name: string, inside: string) => `<${name}>${inside}</${name}>`;

const SIGNS: Readonly<Record<string, string>> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
};
/**
 * One pass over the text, so the ampersand of a replacement is not replaced again: "a < b & c"
 * becomes "a &lt; b &amp; c". The double quote is included because the address of a link stands
 * between double quotes.
 */
const escaped = (text: string) => text.replace(/[&<>"]/g, (sign) => SIGNS[sign] ?? sign);
