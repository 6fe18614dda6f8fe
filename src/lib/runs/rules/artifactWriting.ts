/** How far a step has come with an artefact that it writes. */
export interface ArtifactWriting {
  stepId: string;
  artifactId: string;
  /** The last two are final. */
  phase: 'writing' | 'done' | 'failed';
  /** In their order. */
  pages: readonly WrittenPage[];
  /** How many there will be. */
  pageCount?: number;
  /** What is being written. */
  unit?: WritingUnit;
  version?: number;
  etag?: string;
  summary?: { sections?: number };
  reason?: string;
}

export interface WrittenPage {
  /** Counted from 0. */
  index: number;
  width: number;
  height: number;
  label?: string;
  headings?: readonly string[];
  preview: Readonly<Record<string, unknown>>;
  unit?: WritingUnit;
}

export interface WritingUnit {
  /** "sheet", "heading" … */
  kind: string;
  index: number;
  count?: number;
  title: string;
}
