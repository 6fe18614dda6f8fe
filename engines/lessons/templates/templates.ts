import type { Stored } from '../kinds/members.ts';

/** A block that stands ready, with the member that holds its text. */
type Place = readonly [type: string, member: string, variant?: string];

const TEXT: Place = ['paragraph', 'text'];
const LEAD: Place = ['paragraph', 'text', 'lead'];
const HEADING: Place = ['heading', 'text', 'h3'];
const CALLOUT: Place = ['callout', 'body', 'filled'];
const QUOTE: Place = ['quote', 'text'];

/** What people begin a lesson from: its look, and the blocks of its sections. */
export const LESSON_TEMPLATES = {
  blank: { theme: 'regular', sections: [[TEXT]] },
  explain: { theme: 'training', sections: [[LEAD, CALLOUT], [TEXT, HEADING, TEXT], [CALLOUT]] },
  howTo: {
    theme: 'minimal',
    sections: [[TEXT], [HEADING, TEXT, HEADING, TEXT], [CALLOUT]],
  },
  case: { theme: 'editorial', sections: [[LEAD, TEXT], [CALLOUT], [TEXT, QUOTE]] },
  memo: { theme: 'academic', sections: [[LEAD], [HEADING, TEXT, HEADING, TEXT], [TEXT]] },
} as const satisfies Readonly<
  Record<string, { theme: string; sections: readonly (readonly Place[])[] }>
>;

export type LessonTemplate = keyof typeof LESSON_TEMPLATES;

export const LESSON_TEMPLATE_IDS = Object.keys(LESSON_TEMPLATES).filter(isLessonTemplate);

export function isLessonTemplate(id: string): id is LessonTemplate {
  return Object.hasOwn(LESSON_TEMPLATES, id);
}

/** What the templates say in one language. */
export type TemplateWords = Readonly<
  Record<
    LessonTemplate,
    {
      name: string;
      about: string;
      /** Its title, and the text of each of its blocks. */
      sections: readonly (readonly [title: string, ...texts: string[]])[];
    }
  >
>;

/** The kinds of blocks in their order, for whoever shows what a template looks like. */
export const blocksOfTemplate = (id: LessonTemplate): readonly string[] =>
  LESSON_TEMPLATES[id].sections.flatMap((places) => places.map(([type]) => type));

/** The sections of a new lesson. */
export function sectionsFrom(id: LessonTemplate, words: TemplateWords): Stored[] {
  return LESSON_TEMPLATES[id].sections.map((places: readonly Place[], at) => {
    const [title = '', ...texts] = words[id].sections[at] ?? [];
    const blocks = places.map(([type, member, variant], place) => ({
      type,
      ...(variant && { variant }),
      props: { [member]: texts[place] ?? '' },
    }));
    return { id: `s${at + 1}`, title, kind: 'content', blocks };
  });
}
