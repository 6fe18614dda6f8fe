import { escapeCodeText } from '@dovrane/ui/code/lines.ts';
import type { createLowlight } from 'lowlight';

export type Tree = ReturnType<ReturnType<typeof createLowlight>['highlight']>;
type Element = Extract<Tree['children'][number], { type: 'element' }>;

/** What the highlighter calls a piece of code, in the few colours that there are. */
const TOKEN_CLASSES = new Map(
  Object.entries({
    'tok-keyword': 'keyword built_in literal type selector-tag meta',
    'tok-string': 'string regexp symbol',
    'tok-comment': 'comment quote doctag',
    'tok-number': 'number',
    'tok-function': 'title section',
    'tok-key': 'attr attribute property variable name selector-class selector-id',
  }).flatMap(([token, scopes]) => scopes.split(' ').map((scope) => [`hljs-${scope}`, token])),
);

/** The class of a piece of code; undefined for what has no colour. */
export function tokenClass({ properties }: Element): string | undefined {
  const names = properties['className'];
  return TOKEN_CLASSES.get(String(Array.isArray(names) ? names[0] : names));
}

/** Coloured code as markup; all that it holds beside text is spans. */
export function tokenMarkup({ children }: Pick<Tree, 'children'>): string {
  return children
    .map((node) => {
      if (node.type === 'text') return escapeCodeText(node.value);
      if (node.type !== 'element') return '';
      const token = tokenClass(node);
      return `<span${token ? ` class="${token}"` : ''}>${tokenMarkup(node)}</span>`;
    })
    .join('');
}
