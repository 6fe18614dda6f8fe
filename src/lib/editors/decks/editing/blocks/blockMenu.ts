import {
  insertableBlocks,
  type BlockCategory,
} from '@dovrane/engines/lessons/kinds/insertableBlocks.ts';
import { kindGlyph } from '@dovrane/players/blocks/kindGlyph.ts';
import type { MenuItemRecord } from '@dovrane/ui';
import { insertBlock } from '../acts/blocks.ts';
import type { EditorControls } from '../controls/editorControls.ts';
import type { EditorText } from '../texts/editorTexts.ts';
import { CARDS } from './cardKinds.ts';

const GROUPS = {
  quiz: 'insGroupQuiz',
  content: 'insGroupContent',
  data: 'insGroupData',
  nav: 'insGroupNav',
} as const satisfies Record<BlockCategory, EditorText>;
const CATEGORIES = ['quiz', 'content', 'data', 'nav'] as const satisfies readonly BlockCategory[];

/** What can be put on a slide to work with, group by group. */
export const blockMenu = ({ editor, t }: EditorControls): MenuItemRecord[] =>
  CATEGORIES.map((category) => ({
    id: category,
    label: t(GROUPS[category]),
    items: insertableBlocks
      .filter(({ cat }) => cat === category)
      .map(({ v }) => ({
        id: v,
        label: t(CARDS[v].name),
        icon: kindGlyph(v),
        onclick: () => insertBlock(editor, v),
      })),
  }));
