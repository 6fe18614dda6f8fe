import type { InteractiveKind } from '@dovrane/engines/lessons/kinds/blockKinds.ts';
import type { IconSource } from '@dovrane/ui/glyphs/icon.ts';
import * as icons from '@dovrane/ui/icons/blocks.ts';
import type { EditorText } from '../texts/editorTexts.ts';

/** The kinds that have a card, each with the name of the card and its pictogram. */
export const CARDS = {
  mcq: { name: 'cardQcm', icon: icons.mcq },
  trueFalse: { name: 'insTrueFalse', icon: icons.trueFalse },
  fillBlank: { name: 'cardFillBlank', icon: icons.fillBlank },
  matching: { name: 'cardMatching', icon: icons.matching },
  sorting: { name: 'pnlOrdering', icon: icons.sorting },
  likert: { name: 'pnlLikertScale', icon: icons.likert },
  hotText: { name: 'cardClickableText', icon: icons.hotText },
} as const satisfies Partial<Record<InteractiveKind, { name: EditorText; icon: IconSource }>>;

export type CardKind = keyof typeof CARDS;

export const hasCard = (kind: string): kind is CardKind => Object.hasOwn(CARDS, kind);
