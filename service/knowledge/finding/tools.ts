import * as v from 'valibot';
import { knowledgeSourceHref } from '#lib/core/routes/knowledge.ts';
import type { Words } from '../../area/scenario.ts';
import { tool, type CallingRun } from '../../area/tool.ts';
import type { Service } from '../../common/service.ts';
import { searchProject } from './projectFiles.ts';
import { withNeighbours, type Placed } from './neighbours.ts';
import type { Found } from './search.ts';

/** What holds less of a question is about something else. */
export const ENOUGH = 0.25;
const MOST_QUOTES = 3;
/** Beside a passage that holds most of a question, one that holds half as much only distracts. */
const BESIDE_BEST = 0.6;

export const knowledgeTools = {
  knowledge_base_search: tool({
    does: 'Searches the files of the project to which this conversation belongs, and gives the five passages that come closest to a question and what stands beside them, with their file, heading and page. Use it before you answer anything that the files may say. Answer only what stands there, cite each file with its link, and say so when they do not answer the question.',
    args: v.object({
      query: v.pipe(
        v.string(),
        v.trim(),
        v.minLength(1),
        v.maxLength(1000),
        v.description('The question, in the language of the files'),
      ),
      quotes: v.optional(
        v.pipe(
          v.boolean(),
          v.description('Give only sentences to quote, and none when too little of it is found'),
        ),
      ),
    }),
    act({ service, run }, { query, quotes = false }) {
      const { baseId = '', found = [] } = searchProject(service, run, query) ?? {};
      const least = Math.max(ENOUGH, BESIDE_BEST * (found[0]?.share ?? 0));
      const held = found.filter(({ share }) => share >= least).slice(0, MOST_QUOTES);
      return {
        ok: true,
        output: quotes ? quoted(held, baseId, run) : listed(service, found, baseId, run),
        facts: { total: quotes ? held.length : found.length },
      };
    },
  }),
};

export type KnowledgeTools = typeof knowledgeTools;

/** Ready to be read by the person. */
function quoted(found: readonly Found[], baseId: string, run: CallingRun): string {
  const quotes = found.map((one) => {
    const nearest = one.heading.split(' › ').at(-1) ?? '';
    return `> ${plain(one.closest)}\n\n${sourceOf({ ...one, heading: nearest }, baseId, run)}`;
  });
  return quotes.join('\n\n');
}

function listed(
  service: Service,
  found: readonly Found[],
  baseId: string,
  run: CallingRun,
): string {
  const [first] = found;
  if (!first) return 'No file of the project has any of these words.';
  const passages = withNeighbours(service, found).flatMap((stretch) =>
    stretch.map((one, at) => {
      // What goes on under the same heading needs no place of its own.
      const goesOn = one.heading === stretch[at - 1]?.heading && one.page === stretch[at - 1]?.page;
      return goesOn ? one.text : `${sourceOf(one, baseId, run)}\n${one.text}`;
    }),
  );
  const share = Math.round(100 * first.share);
  return [...passages, `The closest passage holds ${share} % of the question.`].join('\n\n');
}

const PAGE: Words = {
  en: 'page',
  fr: 'page',
  de: 'Seite',
  it: 'pagina',
  es: 'página',
  pt: 'página',
};

/** Where it stands, with a link that the agent can hand on. */
function sourceOf(
  { id, file, heading, page, sourceId }: Placed,
  baseId: string,
  { locale }: CallingRun,
): string {
  const link = `[${plain(file)}](${knowledgeSourceHref(baseId, sourceId, id)})`;
  const parts = [link, page === null ? '' : `${PAGE[locale]} ${page}`, plain(heading)];
  return parts.filter(Boolean).join(', ');
}

/** On one line, and without signs that would mean something in an answer. */
function plain(text: string): string {
  return text.replace(/\s+/g, ' ').replace(/[\\`*_[\]<>|~]/g, String.raw`\$&`);
}
