import type { Product } from '@dovrane/ui';
import type { EditorKindId } from '../editorKinds.ts';

const DOCUMENTS: Product = {
  id: 'documents',
  sub: 'Documents',
  glyph: 'M6 3H14L19 8V21H6ZM14 3V8H19M9 13H16M9 17H16',
};

/** What the editor of a format is called in its bar. */
export const PRODUCTS: Readonly<Record<EditorKindId, Product>> = {
  docx: DOCUMENTS,
  md: DOCUMENTS,
  xlsx: { id: 'sheets', sub: 'Sheets', glyph: 'M4 4H20V20H4ZM4 10H20M4 15H20M10 4V20' },
  dvp: { id: 'slides', sub: 'Slides', glyph: 'M3 5H21V16H3ZM12 16V20M8 20H16' },
  dvf: { id: 'flow', sub: 'Flow', glyph: 'M4 4H10V10H4ZM14 14H20V20H14ZM7 10V17H14' },
  dvg: { id: 'graphic', sub: 'Graphic', glyph: 'M4 20L8 16M8 16L18 4L20 6L10 18ZM14 20H20' },
  html: { id: 'pages', sub: 'Pages', glyph: 'M3 5H21V19H3ZM3 9H21M6 7H7' },
};
