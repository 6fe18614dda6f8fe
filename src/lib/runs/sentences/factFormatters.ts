import type { PlainTextKey } from '#lib/core/texts/dictionary.ts';
import type { ToolFacts } from '#lib/bridge/runEvents/toolFacts.ts';
import { joined, literal, phrase, type FactText } from './factText.ts';
import { toolLabelText } from './toolWords.ts';

type Formatter = (facts: ToolFacts) => FactText | undefined;

/** What a finished tool reports, by what the facts are about; nothing where they are silent. */
export const FACT_FORMATTERS = {
  lines({ range, lines }) {
    if (!range) return counted('lines', lines);
    return phrase('chat.facts.range', { a: { number: range[0] }, b: { number: range[1] } });
  },
  unchanged: ({ unchanged }) => (unchanged ? phrase('chat.facts.unchanged') : undefined),
  document: ({ pages, slides, sheets }) =>
    counted('pages', pages) ?? counted('slides', slides) ?? counted('sheets', sheets),
  matches({ matches, files }) {
    if (matches === undefined) return counted('files', files);
    return files !== undefined && matches > 0
      ? phrase('chat.facts.matchesInFiles', { m: matches, f: files })
      : phrase('chat.facts.matches', { m: matches });
  },
  listed: ({ total }) => counted('files', total),
  entry({ files, bytes, total }) {
    if (bytes === undefined) return counted('entries', total);
    return files === undefined
      ? phrase('chat.facts.size', { size: { bytes } })
      : phrase('chat.facts.folder', { n: files, size: { bytes } });
  },
  written: ({ lines }) => counted('lines', lines),
  edited({ added, removed }) {
    if (added === undefined || removed === undefined) return undefined;
    return phrase('chat.facts.addedRemoved', { a: { number: added }, r: { number: removed } });
  },
  exit({ background, exitCode }) {
    if (background) return phrase('chat.facts.background');
    return exitCode ? phrase('chat.facts.exitCode', { code: exitCode }) : undefined;
  },
  found: ({ found }) =>
    found?.length === 0
      ? phrase('chat.facts.noToolFound')
      : joined((found ?? []).map(toolLabelText), ', '),
  domains: ({ domains = [], total }) => domainsText(domains, total),
  results: ({ total }) => counted('results', total),
  capture({ where, width, fullPage }) {
    if (!where) return undefined;
    if (width === undefined) return literal(where);
    const key = fullPage ? 'chat.facts.captureFullPage' : 'chat.facts.captureAt';
    return phrase(key, { where, width: { number: width } });
  },
  memories: ({ total }) => counted('memories', total),
  name: ({ name }) => (name ? literal(name) : undefined),
  judged: ({ judged }) => (judged ? phrase('chat.facts.judged') : undefined),
  m365CopyUnfollowed({ m365CopyUnfollowed: copy }) {
    if (!copy?.folder) return copy && phrase('chat.facts.m365.copyUnfollowedNowhere');
    return phrase('chat.facts.m365.copyUnfollowed', { folder: copy.folder });
  },
  m365Refusal({ m365Refusal: refusal }) {
    if (!refusal) return undefined;
    const { code, retryAfterSeconds: seconds } = refusal;
    if (code !== 'throttled') return phrase(REFUSALS.get(code) ?? 'chat.facts.m365.other');
    return seconds === undefined
      ? phrase('chat.facts.m365.throttledLater')
      : phrase('chat.facts.m365.throttled', { seconds });
  },
} satisfies Record<string, Formatter>;

/** The first address, and how many there are beside it. */
export function domainsText(
  domains: readonly string[],
  total = domains.length,
): FactText | undefined {
  const [domain] = domains;
  if (domain === undefined) return undefined;
  return total > 1
    ? phrase('chat.facts.domainAndOthers', { domain, n: total - 1 })
    : literal(domain);
}

type Countable =
  'lines' | 'pages' | 'slides' | 'sheets' | 'files' | 'entries' | 'results' | 'memories';

function counted(what: Countable, n: number | undefined): FactText | undefined {
  return n === undefined ? undefined : phrase(`chat.facts.${what}`, { n });
}

const REFUSALS = new Map<string, PlainTextKey>([
  ['not_found', 'chat.facts.m365.notFound'],
  ['forbidden', 'chat.facts.m365.forbidden'],
  ['unauthorized', 'chat.facts.m365.signInAgain'],
  ['not_for_runs', 'chat.facts.m365.notForRuns'],
  ['locked', 'chat.facts.m365.locked'],
  ['conflict', 'chat.facts.m365.conflict'],
  ['quota_exceeded', 'chat.facts.m365.full'],
]);
