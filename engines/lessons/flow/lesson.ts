import {
  flag,
  listIn,
  maybe,
  media,
  number,
  readMembers,
  record,
  recordIn,
  text,
  textIn,
  texts,
  type RecordOf,
  type Stored,
} from '../kinds/members.ts';

// A lesson as it is stored: what it says of itself, and its sections with their blocks. Whoever plays one reads it by this
// module and has every member, whatever the file lacks. Editors keep the file's own record, with what they do not know.

const CERTIFICATE = {
  issuer: maybe(text()),
  accentColor: text(),
  signatureImage: text(),
  signatureLabel: text(),
  requirePassing: flag(true),
  passingScore: number(0.8),
};

const META = {
  description: text(),
  author: text(),
  organization: text(),
  duration: text(),
  certificate: maybe(record(CERTIFICATE)),
  scrollSnap: text(),
  /** "scroll" begins with all sections one below the other. */
  navMode: text(),
  coverToc: flag(),
  /** "soft" shows which questions are open, "hard" keeps the way on closed until they are answered. */
  gating: text(),
  timer: maybe(record({ seconds: number(0), action: text() })),
};

const LESSON = {
  id: text(),
  title: text(),
  subtitle: text(),
  author: text(),
  cover: text(),
  coverStyle: text('plain'),
  coverWide: text(),
  coverHeight: text('m'),
  showSummary: flag(),
  locale: text(),
  theme: text(),
  palette: text(),
  themeFull: flag(),
  meta: record(META),
};

const SECTION = {
  id: text(),
  title: text(),
  subtitle: text(),
  kind: text('content'),
  part: text(),
  narration: media,
};

const ENTRY = { definition: text(), url: text(), synonyms: texts };

export interface FlowBlock {
  type: string;
  variant: string;
  /** As stored: `readProps` gives them their members. */
  props: Stored;
}

export interface FlowSection extends RecordOf<typeof SECTION> {
  blocks: FlowBlock[];
}

export type GlossaryEntry = RecordOf<typeof ENTRY>;
export type Glossary = Readonly<Record<string, GlossaryEntry>>;
export type CertificateRecord = RecordOf<typeof CERTIFICATE>;

export interface Lesson extends RecordOf<typeof LESSON> {
  sections: FlowSection[];
  glossary: Glossary;
}

/** Nothing when it has no sections, and so can't be played. */
export function readLesson(stored: unknown): Lesson | undefined {
  const own = recordIn(stored);
  if (!Array.isArray(own['sections'])) return undefined;
  return {
    ...readMembers(LESSON, own),
    sections: own['sections'].map(readSection),
    glossary: Object.fromEntries(
      Object.entries(recordIn(recordIn(own['meta'])['glossary'])).map(([term, entry]) => [
        term,
        readMembers(ENTRY, entry),
      ]),
    ),
  };
}

export const readSection = (stored: unknown): FlowSection => ({
  ...readMembers(SECTION, stored),
  blocks: listIn(recordIn(stored)['blocks']).map(readFlowBlock),
});

export function readFlowBlock(stored: unknown): FlowBlock {
  const { type, variant, props } = recordIn(stored);
  return { type: textIn(type), variant: textIn(variant), props: recordIn(props) };
}

/**
 * What a package or an artefact holds: the lesson itself, or `flow` with `meta` beside it, as exported packages have it. What the
 * flow then lacks of title, look and language stands in `meta`.
 */
export function lessonInEntry(entry: unknown): Stored {
  const { flow, meta, ...bare } = recordIn(entry);
  if (flow === undefined || meta === undefined) return recordIn(entry);
  const lesson = recordIn(flow);
  const known = Object.entries({ ...bare, ...recordIn(meta) }).filter(([name]) => name in LESSON);
  const lacking = known.filter(([name]) => lesson[name] == null || lesson[name] === '');
  return { ...lesson, ...Object.fromEntries(lacking) };
}
