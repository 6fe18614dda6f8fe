/** A link to something that a step made. */
export interface StepChip {
  /** "artifact", "site", "file" … */
  kind: string;
  title: string;
  /** The key of its title's text, for titles that follow the language. */
  titleKey?: string;
  href: string;
  /** "building", "ready", "failed"; anything else is the service's word. */
  state?: string;
}

/** A page that a run found or read. */
export interface CrawledPage {
  url: string;
  /** "found" for a result that nobody has fetched, "fetching", "completed", "failed" … */
  status: string;
  iconUrl?: string;
  siteName?: string;
  title?: string;
  /** How many characters were read. */
  chars?: number;
  transport?: string;
  previewImage?: string;
  /** What was read in the end, where it differs from `url`. */
  resourceUrl?: string;
  /** Why it was not read. */
  unread?: string;
  reason?: string;
  stepId?: string;
}

export interface WebCrawlCard {
  key: string;
  runId?: string;
  /** In the order in which they were first seen. */
  urls: readonly CrawledPage[];
  queries: readonly { text: string; total: number }[];
  agentType?: string;
  /** A search has one, a plain reading of pages none. */
  searchId?: string;
  /** The part of the research that it serves. */
  section?: string;
  /** What read the pages. */
  reader?: string;
}

export interface ReportSection {
  index: number;
  title?: string;
  text: string;
}

export interface ReportSource {
  mark: string;
  url: string;
  /** The section that cites it. */
  index: number;
  /** The person asked for it. */
  asked?: true;
}

/** The report that a node of a run writes. */
export interface ReportFold {
  nodeId: string;
  /** Empty when the run does not say which skill writes. */
  skillId: string;
  state: 'writing' | 'done' | 'stopped';
  sections: readonly ReportSection[];
  sources: readonly ReportSource[];
  words: number;
  /** How many sources it cites. */
  cited: number;
  /** Pages read and not read, and the domains they stand on; told at the end. */
  read?: number;
  notRead?: number;
  domains?: number;
  verdict?: ReportVerdict;
  ms?: number;
  /** Where the report was written. */
  path?: string;
  numbered?: readonly NumberedSource[];
  at?: number;
  runId?: string;
}

/** What the report says of itself. */
export interface ReportVerdict {
  /** The key of a text, such as "supported". */
  key: string;
  params?: Readonly<Record<string, number | string>>;
}

export interface NumberedSource {
  n: number;
  url: string;
  title?: string;
}
