import {
  insertableBlocks,
  type BlockCategory,
} from '@dovrane/engines/lessons/kinds/insertableBlocks.ts';
import type { MenuItemRecord } from '@dovrane/ui';
import { insertBlock } from '../acts/blocks.ts';
import type { EditorControls } from '../controls/editorControls.ts';
import type { EditorText } from '../texts/editorTexts.ts';
import { CARDS, hasCard } from './cardKinds.ts';

const GROUPS = {
  quiz: 'insGroupQuiz',
  content: 'insGroupContent',
  data: 'insGroupData',
  nav: 'insGroupNav',
} as const satisfies Record<BlockCategory, EditorText>;
const CATEGORIES = ['quiz', 'content', 'data', 'nav'] as const satisfies readonly BlockCategory[];

/** What can be put on a slide to work with, group by group: all that has a card to write it on. */
export const blockMenu = ({ editor, t }: EditorControls): MenuItemRecord[] =>
  CATEGORIES.flatMap((category) =>
    insertableBlocks
      .flatMap(({ v, cat }) => (cat === category && hasCard(v) ? [v] : []))
      .map((kind, at) => ({
        id: kind,
        label: t(CARDS[kind].name),
        icon: CARDS[kind].icon,
        heading: at === 0 ? t(GROUPS[category]) : undefined,
        onclick: () => insertBlock(editor, kind),
      })),
  );
