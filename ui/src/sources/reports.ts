import type { ProseLabels } from '../prose/options.ts';
import { hostOf } from '../sites/hosts.ts';
import { counted, joined, type CountLabel } from './pages.ts';
import type { SourceItem } from './sourceGroups.ts';

export type ReportState = 'drafting' | 'writing' | 'done' | 'stopped' | 'failed';

export interface ReportSection {
  title?: string | undefined;
  /** Markdown. */
  text: string;
}

export interface ReportSource {
  url: string;
  mark?: string | number | undefined;
  title?: string | undefined;
  /** Path of the site's icon. */
  icon?: string | undefined;
  asked?: boolean | undefined;
}

export interface ReportDownload {
  format: 'markdown' | 'pdf';
  href: string;
  filename: string;
}

export interface ReportLabels extends Readonly<Record<ReportState, string>> {
  words: CountLabel;
  cited: CountLabel;
  sources: CountLabel;
  read: CountLabel;
  notRead: CountLabel;
  domains: CountLabel;
  /** Takes a duration as it is written. */
  took: (duration: string) => string;
  /** Says that the section of that title is being written. */
  started: (title: string) => string;
  sourceList: string;
  /** Marks a source that the person asked for. */
  asked: string;
  sourcesMore: CountLabel;
  open: string;
  copy: string;
  copied: string;
  download: { menu: string; markdown: string; pdf: string };
  fold: { more: string; less: string };
  /** Of the text itself. */
  prose: ProseLabels;
}

export interface ReportCounts {
  words: number;
  cited: number;
  read?: number | undefined;
  notRead?: number | undefined;
  domains?: number | undefined;
  /** What the report thinks of its own sources. */
  verdict?: string | undefined;
  /** How long it took, as it is written. */
  took?: string | undefined;
}

/** What a report has come to, in a line. */
export function reportFacts(
  state: ReportState,
  counts: ReportCounts,
  sources: number,
  labels: ReportLabels,
): string {
  const { words, cited, read, notRead, domains, verdict, took } = counts;
  const written = counted(words, labels.words);
  if (state === 'writing') return joined([written, counted(cited, labels.cited)]);
  const pages =
    read === undefined && notRead === undefined
      ? [counted(sources, labels.sources)]
      : [counted(read, labels.read), counted(notRead, labels.notRead)];
  return joined([
    written,
    ...pages,
    counted(domains, labels.domains),
    verdict,
    took && labels.took(took),
  ]);
}

/** Each address once, though several sections cite it; it was asked for if it was so anywhere. */
export function reportSources(sources: readonly ReportSource[]): SourceItem[] {
  const items = new Map<string, SourceItem>();
  for (const { url, mark, title, icon, asked } of sources) {
    const known = items.get(url);
    if (known) known.asked ||= asked;
    else items.set(url, { href: url, source: title || hostOf(url), mark, icon, asked });
  }
  return [...items.values()];
}

/** The whole text, to be taken elsewhere. */
export function reportMarkdown(sections: readonly ReportSection[]): string {
  return sections
    .map(({ title, text }) => (title ? `## ${title}\n\n${text.trim()}` : text.trim()))
    .filter(Boolean)
    .join('\n\n');
}
