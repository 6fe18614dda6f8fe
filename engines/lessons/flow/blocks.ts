import {
  count,
  file,
  flag,
  list,
  maybe,
  media,
  number,
  oneOf,
  readMembers,
  record,
  rows,
  text,
  texts,
  type Members,
  type RecordOf,
} from '../kinds/members.ts';

// Whatever a lesson is made of, in the order in which blocks are offered. Texts may hold the marks of inline text: **bold**,
// *italic*, `code`, [words](address) and {{colour:words}}.

export interface FlowKind {
  /** How it can look; the first is the usual one. */
  variants?: readonly string[];
  members: Members;
}

/** What each check says besides its question. */
const CHECK = {
  objectiveId: text(),
  points: number(1),
  feedbackCorrect: text(),
  feedbackIncorrect: text(),
};
const OPTIONS = list({ text: text(), correct: flag() });

export const FLOW_BLOCKS = {
  heading: { variants: ['h2', 'h1', 'h3', 'h4'], members: { text: text(), subtitle: text() } },
  paragraph: { variants: ['default', 'lead', 'small', 'caption'], members: { text: text() } },
  two_column: {
    variants: ['equal', 'wide_left', 'wide_right'],
    members: { left: text(), right: text() },
  },
  table: {
    variants: ['default', 'striped', 'bordered', 'compact'],
    members: { headers: texts, rows, caption: text() },
  },
  statement: {
    variants: ['a', 'b', 'c', 'd'],
    members: {
      text: text(),
      icon: text(),
      accentColor: oneOf('primary', 'accent', 'success', 'warning', 'error'),
    },
  },
  /** Information, a tip, a warning, a danger. */
  note: { variants: ['a', 'b', 'c', 'd'], members: { title: text(), text: text() } },
  quote: {
    variants: ['a', 'b', 'c', 'd'],
    members: {
      text: text(),
      author: text(),
      role: text(),
      image: media,
      quotes: list({ text: text(), author: text(), role: text() }),
    },
  },
  list: {
    variants: ['bulleted', 'numbered', 'checklist', 'icon_list'],
    members: { items: list({ text: text(), checked: flag(), icon: text() }) },
  },
  references: {
    members: {
      title: text(),
      sources: list({
        n: text(),
        title: text(),
        label: text(),
        url: text(),
        authors: text(),
        year: text(),
        publisher: text(),
      }),
    },
  },
  image: {
    variants: ['centered', 'full_width', 'rounded', 'shadow'],
    members: { image: media, caption: text(), credit: text(), license: text() },
  },
  image_text: {
    variants: ['image_left', 'image_right', 'image_top', 'image_bottom'],
    members: { image: media, title: text(), text: text() },
  },
  banner: {
    variants: ['overlay_dark', 'overlay_light', 'split', 'gradient'],
    members: { image: media, title: text(), subtitle: text(), cta: text() },
  },
  carousel: {
    variants: ['default', 'fullscreen', 'thumbnails'],
    members: {
      slides: list({ image: media, caption: text() }),
      autoplay: flag(),
      interval: number(5000),
    },
  },
  gallery_grid: {
    variants: ['grid_3', 'grid_2', 'grid_4', 'masonry'],
    members: { images: list({ image: media, caption: text() }) },
  },
  video: {
    variants: ['inline', 'full_width', 'with_transcript'],
    members: { video: media, poster: media, caption: text(), transcript: text() },
  },
  audio: {
    variants: ['panel', 'waveform'],
    members: { audio: media, title: text(), transcript: text() },
  },
  embed: {
    variants: ['default', 'full_width'],
    members: { url: text(), title: text(), height: number(500) },
  },
  accordion: {
    variants: ['default', 'bordered', 'filled', 'icon_left'],
    members: {
      items: list({ title: text(), content: text(), open: flag(), icon: text() }),
      multiple: flag(),
    },
  },
  tabs: {
    variants: ['horizontal', 'pills', 'underline', 'vertical'],
    members: { tabs: list({ label: text(), icon: text(), content: text() }) },
  },
  process: {
    variants: ['horizontal', 'numbered_cards', 'icon_steps', 'vertical'],
    members: {
      steps: list({ title: text(), description: text(), image: media, icon: text() }),
    },
  },
  timeline: {
    variants: ['vertical', 'horizontal', 'alternating', 'compact'],
    members: {
      events: list({
        date: text(),
        title: text(),
        description: text(),
        image: media,
        icon: text(),
      }),
    },
  },
  flashcard_grid: { members: { cards: list({ front: text(), back: text(), image: media }) } },
  flashcard_stack: { members: { cards: list({ front: text(), back: text(), image: media }) } },
  mcq: {
    members: { question: text(), image: media, options: OPTIONS, ...CHECK },
  },
  multiple_response: {
    members: {
      question: text(),
      image: media,
      options: OPTIONS,
      feedbackPartial: text(),
      ...CHECK,
    },
  },
  /** The text names its blanks: "Paris lies on the {{river}}." */
  fill_blank: {
    variants: ['text_input', 'drag_drop', 'dropdown'],
    members: {
      text: text(),
      blanks: list({
        id: text(),
        correct: texts,
        options: texts,
        caseSensitive: maybe(flag()),
      }),
      caseSensitive: flag(),
      ...CHECK,
    },
  },
  matching: {
    variants: ['drag_drop', 'dropdown', 'draw_lines'],
    members: {
      instruction: text(),
      pairs: list({ left: text(), right: text(), leftImage: file, rightImage: file }),
      ...CHECK,
    },
  },
  /** In the right order, or with the category of each. */
  sorting: {
    variants: ['drag_drop', 'category_sort', 'click_sort'],
    members: {
      instruction: text(),
      items: list({ text: text(), correctGroup: text() }),
      categories: texts,
      feedback: record({ correct: text(), incorrect: text() }),
      ...CHECK,
    },
  },
  /** Places on a picture, in per cent. */
  labeled_graphic: {
    members: {
      image: media,
      instruction: text(),
      labels: list({ id: text(), x: number(50), y: number(50), title: text(), text: text() }),
      mode: oneOf('explore', 'find_all'),
      ...CHECK,
    },
  },
  /** As on slides; `dir` lays its bars down. */
  chart: {
    members: {
      title: text(),
      kind: oneOf('bar', 'line', 'area', 'pie', 'doughnut', 'scatter', 'radar'),
      dir: flag(),
      cats: texts,
      series: list({ name: text(), vals: texts }),
    },
  },
  mermaid_diagram: { members: { kind: text(), source: text(), caption: text() } },
  divider: {
    variants: ['line', 'dotted', 'gradient', 'icon', 'numbered'],
    members: { icon: text(), number: text(), label: text() },
  },
  spacer: { members: { size: oneOf('m', 's', 'l') } },
  button: {
    variants: ['primary', 'secondary', 'outline', 'ghost'],
    members: {
      text: maybe(text()),
      href: text(),
      icon: text(),
      revealContent: text(),
      revealMode: oneOf('fade', 'blur', 'slide_down'),
    },
  },
  button_stack: {
    variants: ['row', 'vertical', 'grid'],
    members: {
      buttons: list({ text: maybe(text()), href: text(), icon: text(), revealContent: text() }),
    },
  },
  attachment: {
    variants: ['card', 'inline', 'download_button'],
    members: { src: file, filename: text(), filesize: text(), icon: text() },
  },
  code_snippet: {
    variants: ['default', 'with_copy', 'with_line_numbers', 'editable'],
    members: { code: text(), language: text(), title: text() },
  },
  scenario: {
    members: {
      title: text(),
      scored: maybe(flag()),
      scenes: list({
        id: text(),
        scene: text(),
        characterName: text(),
        characterImage: file,
        choices: list({
          text: text(),
          feedback: text(),
          correct: flag(),
          points: count(),
          nextSceneId: text(),
        }),
      }),
      objectiveId: text(),
    },
  },
  continue: {
    variants: ['button', 'timer', 'scroll_reveal'],
    members: { text: text(), delay: number(5) },
  },
  hero_cover: {
    variants: ['centered', 'left', 'fullbleed'],
    members: {
      background_image: media,
      background_video: media,
      eyebrow: text(),
      title: text(),
      subtitle: text(),
      cta_label: text(),
      shape: text(),
      width: text(),
      height: text(),
      overlay: text(),
      parallax: flag(),
    },
  },
  section_divider: {
    variants: ['plain', 'numbered', 'illustrated'],
    members: { number: text(), illustration: media, title: text(), blurb: text() },
  },
  progress_marker: {
    variants: ['bar', 'dots', 'stepper'],
    members: {
      label: text(),
      segments: list({ label: text(), status: oneOf('upcoming', 'current', 'completed') }),
    },
  },
  callout: {
    variants: ['plain', 'filled', 'bordered'],
    members: { kind: text(), title: text(), body: text() },
  },
  before_after: {
    variants: ['horizontal', 'vertical'],
    members: {
      before: media,
      after: media,
      before_label: text(),
      after_label: text(),
      initial: number(50),
    },
  },
  comparison_matrix: {
    members: {
      title: text(),
      columns: texts,
      rows: list({ label: text(), cells: list({ status: text(), text: text() }) }),
    },
  },
  key_figure: {
    variants: ['grid', 'hero'],
    members: {
      eyebrow: text(),
      title: text(),
      summary: text(),
      items: list({ value: text(), label: text(), trend: text(), caption: text() }),
    },
  },
  reflection_prompt: {
    variants: ['card', 'plain'],
    members: {
      question: text(),
      placeholder: text(),
      min_chars: count(),
      persist: flag(),
      save_key: text(),
    },
  },
  /** Tells a platform something, and shows nothing. */
  xapi_event: { members: { verb: text(), label: text() } },
  quiz: {
    variants: ['linear', 'review_at_end'],
    members: {
      title: text(),
      instruction: text(),
      questions: list({
        id: text(),
        question: text(),
        points: number(1),
        options: list({ text: text(), correct: flag(), feedback: text() }),
      }),
      shuffleQuestions: flag(true),
      shuffleOptions: flag(true),
      poolSize: count(),
      maxAttempts: count(),
      passingScore: number(0.7),
      timePerQuestion: count(),
      role: text(),
      objectiveId: text(),
      feedbackPass: text(),
      feedbackFail: text(),
    },
  },
  survey: {
    variants: ['single', 'multiple', 'likert', 'open_text'],
    members: {
      question: text(),
      options: list({ id: text(), text: text(), value: text() }),
    },
  },
} as const satisfies Readonly<Record<string, FlowKind>>;

export type FlowBlockType = keyof typeof FLOW_BLOCKS;
export type FlowProps<Type extends FlowBlockType> = RecordOf<(typeof FLOW_BLOCKS)[Type]['members']>;

export const FLOW_TYPES: readonly string[] = Object.keys(FLOW_BLOCKS);

export const isFlowType = (type: string): type is FlowBlockType => Object.hasOwn(FLOW_BLOCKS, type);

/** What a block says about itself, with all members of its type. */
export const readProps = <Type extends FlowBlockType>(type: Type, stored: unknown) =>
  readMembers<(typeof FLOW_BLOCKS)[Type]['members']>(FLOW_BLOCKS[type].members, stored);
