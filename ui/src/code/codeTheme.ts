/*
 * Makes editor looks out of colours. The one for code is built from fixed values and kept under an
 * id, so it has to be defined before it is asked for by that id. The one for prose names custom
 * properties instead, which the page resolves, so building it once is enough. Both draw the same
 * ring when focused.
 */
import { HighlightStyle, syntaxHighlighting } from '@codemirror/language';
import type { Extension } from '@codemirror/state';
import { EditorView } from '@codemirror/view';
import { tags } from '@lezer/highlight';
import type { CodeColours } from './codeColours.ts';

/** Over everything: the numbers of the lines would cover a part of it. */
const focusRing = (colour: string) => ({
  '&.cm-focused': { outline: 'none' },
  '&.cm-focused::after': {
    position: 'absolute',
    inset: '0',
    zIndex: '300',
    borderRadius: 'inherit',
    outline: `2px solid ${colour}`,
    outlineOffset: '-2px',
    pointerEvents: 'none',
    content: '""',
  },
});

/**
 * By id, the look together with the colours it was made from, written out as text.
 */
const themes = new Map<string, { colours: string; theme: Extension }>();

/** Keeps the look of code in these colours, and answers its id. */
export function defineCodeTheme(colours: CodeColours): string {
  // One id for whatever colours come: a new set replaces the one before, and an editor that
  // already holds the old extension is not changed by that.
  const id = 'dovrane-code';
  // As text, two objects with equal colours compare as equal.
  const written = JSON.stringify(colours);
  // Each theme is a style sheet that stays in the page.
  if (themes.get(id)?.colours !== written) {
    const theme = [EditorView.theme(look(colours), { dark: true }), tokens(colours)];
    themes.set(id, { colours: written, theme });
  }
  return id;
}

/**
 * An id that was not defined gives an empty extension, which leaves the editor without this look.
 */
export const codeThemeOf = (id: string): Extension => themes.get(id)?.theme ?? [];

/**
 * The caret colour must be "#" and six digits, as two more are appended for its opacity: 30 is 48
 * of 255, about 19%, and 55 is 85 of 255, about 33%.
 */
function look({ ground, text, quiet, caret, bar, rule }: CodeColours) {
  return {
    '&': { background: ground, color: text },
    ...focusRing(caret),
    '.cm-scroller': {
      fontFamily: 'var(--font-mono, monospace)',
      fontFeatureSettings: 'var(--font-mono--font-feature-settings)',
      fontSize: '13.5px',
      lineHeight: '24px',
    },
    '.cm-content': { padding: '12px 0', caretColor: caret },
    '.cm-line': { padding: '0 16px 0 8px' },
    '.cm-line::selection, .cm-line ::selection': { background: `${caret}30`, color: 'inherit' },
    '&.cm-focused .cm-line::selection, &.cm-focused .cm-line ::selection': {
      background: `${caret}55`,
    },
    '.cm-gutters': { background: ground, color: quiet, border: 'none' },
    '.cm-lineNumbers .cm-gutterElement': { padding: '0 8px 0 12px' },
    '.cm-activeLine, .cm-activeLineGutter': { background: bar },
    '.cm-activeLineGutter': { color: text },
    '.cm-tooltip, .cm-panels': { background: bar, border: `1px solid ${rule}` },
  };
}

/**
 * A tag without a rule of its own takes that of its parent, so a line comment is coloured as a
 * comment.
 */
const tokens = ({ text, quiet, string, number, keyword, tag, key }: CodeColours) =>
  syntaxHighlighting(
    HighlightStyle.define(
      [
        { tag: tags.comment, color: quiet, fontStyle: 'italic' },
        { tag: [tags.operator, tags.punctuation], color: quiet },
        { tag: [tags.string, tags.attributeValue, tags.atom], color: string },
        { tag: [tags.number, tags.regexp, tags.unit, tags.color], color: number },
        { tag: tags.keyword, color: keyword, fontWeight: 'bold' },
        { tag: [tags.tagName, tags.meta, tags.standard(tags.variableName)], color: tag },
        { tag: [tags.typeName, tags.attributeName, tags.propertyName], color: key },
      ],
      { all: { color: text } },
    ),
  );

/** Words stand on the ground that is there, in whatever scheme it is. */
export const proseTheme = EditorView.theme({
  '&': { color: 'var(--dv-texte)' },
  ...focusRing('var(--dv-focus)'),
  '.cm-scroller': {
    fontFamily: 'var(--font-sans)',
    fontSize: 'var(--dv-field-text)',
    lineHeight: '1.625',
  },
  '.cm-content': { padding: '12px 0', caretColor: 'var(--dv-texte)' },
  '.cm-line': { padding: '0 16px' },
});
