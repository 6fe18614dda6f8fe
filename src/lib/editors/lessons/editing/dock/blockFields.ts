import { FLOW_BLOCKS } from '@dovrane/engines/lessons/flow/blocks.ts';
import { dynamicText } from '#lib/core/translate.svelte.ts';
import type { PlainLessonWord } from '../texts/lessonWords.ts';

interface BlockForm {
  /** How files call the type. */
  type: keyof typeof FLOW_BLOCKS;
  /** What it says besides its text: the members, with their names for people. */
  lines: readonly (readonly [member: string, label: PlainLessonWord])[];
  /** A picture that belongs to it, in some of its forms. */
  picture?: { member: string; in?: readonly string[] };
  /** Needs more than can be given here. */
  without?: readonly string[];
}

/** What can be chosen for a block beside the text, by the name of its node. */
export const BLOCK_FORMS: Readonly<Record<string, BlockForm>> = {
  paragraph: { type: 'paragraph', lines: [] },
  heading: { type: 'heading', lines: [['subtitle', 'headingSubtitle']] },
  quote: {
    type: 'quote',
    lines: [
      ['author', 'quoteAuthor'],
      ['role', 'quoteRole'],
    ],
    picture: { member: 'image', in: ['b', 'c'] },
    without: ['d'],
  },
  callout: { type: 'callout', lines: [['title', 'calloutTitle']] },
  code_block: { type: 'code_snippet', lines: [['title', 'codeTitle']] },
  image: {
    type: 'image',
    lines: [
      ['caption', 'caption'],
      ['credit', 'credit'],
    ],
    picture: { member: 'image' },
  },
  divider: {
    type: 'divider',
    lines: [
      ['number', 'dividerNumber'],
      ['label', 'dividerLabel'],
    ],
  },
};

export interface VariantOption {
  value: string;
  label: string;
}

/** The forms of a block; one that it has already is always among them. */
export function variantsOf({ type, without = [] }: BlockForm, current: string): VariantOption[] {
  const kind = FLOW_BLOCKS[type];
  const variants: readonly string[] = 'variants' in kind ? kind.variants : [];
  return variants
    .filter((value) => value === current || !without.includes(value))
    .map((value) => ({ value, label: dynamicText(`lessonEditor.variants.${type}.${value}`) }));
}

export const CALLOUT_KINDS = ['info', 'tip', 'warning', 'danger', 'success'] as const;

/** Offered while one types; any other can be typed too. */
export const CODE_LANGUAGES =
  'bash c c++ c# css go html java javascript json kotlin php python r ruby rust sql swift text typescript yaml'.split(
    ' ',
  );
