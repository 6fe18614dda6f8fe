import type { Locale } from '#lib/core/texts/locale.ts';
import type { FollowUp, Known, Request, Scenario } from '../area/scenario.ts';
import type { AgentCall } from '../area/agentCall.ts';
import type { Service } from '../common/service.ts';
import { readRequest } from './request.ts';
import { runsOfThread, type Run } from './runs.ts';
import { helperExamples } from './scenarios/helpers.ts';

type Examples = Pick<Service, 'handedIn'>;

/** The examples of all areas. */
export function scenariosOf({ handedIn }: Examples): Scenario[] {
  return handedIn.flatMap(({ examples }) => examples ?? []);
}

/** Undefined for a scenario of another version. */
export function scenarioNamed(areas: Examples, name: string): Scenario | FollowUp | undefined {
  const scenarios = scenariosOf(areas);
  const followUps = scenarios.flatMap(({ next }) => next ?? []);
  return [...scenarios, ...followUps, ...helperExamples, catalogueOf(areas)].find(
    (one) => one.name === name,
  );
}

/** What was done in a conversation, for the words that follow. */
export type Before = Pick<Run, 'scenario' | 'subject' | 'answers'>;

/** What a request comes with. */
interface Brought extends Partial<Pick<Request, 'files' | 'readsText'>> {
  /** How much of it the files of the project hold. */
  held?: number | undefined;
}

interface Chosen {
  scenario: Scenario | FollowUp;
  subject: string;
  known: Known;
}

/**
 * What an agent does about a request. "/play lesson on volcanoes" plays the scenario `lesson` as if
 * "on volcanoes" had been asked; a name that there is none of shows which there are.
 */
export function chooseScenario(
  areas: Examples,
  objective: string,
  locale: Locale,
  before?: Before,
  brought: Brought = {},
): Chosen {
  const played = /^\/play(?:\s+(\S+))?(?:\s+([^]+))?$/.exec(objective.trim());
  if (!played)
    return chooseByWords(
      areas,
      readRequest(objective, locale, brought),
      objective,
      before,
      brought,
    );
  const [, name = '', asked = ''] = played;
  const scenario = scenariosOf(areas).find((one) => one.name === name) ?? catalogueOf(areas);
  const subject = asked || (scenario.suits ? EXAMPLE[locale] : scenario.title);
  return { scenario, subject, known: scenario.reads?.(readRequest(subject, locale)) ?? {} };
}

/** What an agent does that was called to go about some words in this way. */
export function playFor(
  areas: Examples,
  { scenario: name, known }: AgentCall['plays'],
  words: string,
  locale: Locale,
): Chosen {
  const scenario = scenariosOf(areas).find((one) => one.name === name) ?? catalogueOf(areas);
  const read = scenario.reads?.(readRequest(words, locale));
  return { scenario, subject: words, known: { ...read, ...known } };
}

function chooseByWords(
  areas: Examples,
  request: Request,
  objective: string,
  before: Before | undefined,
  { held }: Brought,
): Chosen {
  const scenario =
    scenariosOf(areas).find(({ suits }) => suits?.(request, held)) ?? catalogueOf(areas);
  const brings = request.files.length > 0;
  const ordersAnother = brings || (request.orders && !request.changes && !scenario.aside);
  const next = before && !ordersAnother ? followUpsOf(areas, before.scenario) : [];
  for (const followUp of next) {
    const known = followUp.hears(request, before?.answers ?? {});
    if (known) return { scenario: followUp, subject: before?.subject ?? objective, known };
  }
  return { scenario, subject: objective, known: scenario.reads?.(request) ?? {} };
}

function followUpsOf(areas: Examples, name: string): readonly FollowUp[] {
  const played = scenariosOf(areas).find((one) =>
    [one, ...(one.next ?? [])].some((each) => each.name === name),
  );
  return played?.next ?? [];
}

/** How far back somebody looks who answers. */
const REMEMBERED = 10;

/** The last thing that an agent brought to its end in a conversation; what was said by the way is none. */
export function lastPlayed(
  service: Service,
  { accountId, threadId }: Pick<Run, 'accountId' | 'threadId'>,
): Before | undefined {
  const asides = new Set(scenariosOf(service).flatMap(({ name, aside }) => (aside ? name : [])));
  const runs = runsOfThread(service, accountId, threadId, { start: 0, limit: REMEMBERED });
  return runs.find(({ status, scenario }) => status === 'completed' && !asides.has(scenario));
}

/** Lists the others. */
function catalogueOf(areas: Examples): Scenario {
  const lines = scenariosOf(areas).map(({ name, title }) => `- \`/play ${name}\`: ${title}`);
  return {
    name: 'catalogue',
    title: 'The scenarios there are',
    steps: [{ does: 'say', words: lines.join('\n') }],
  };
}

/** What everyday scenarios are about when nothing else is said. */
const EXAMPLE: Record<Locale, string> = {
  en: 'the tides',
  fr: 'les marées',
  de: 'Gezeiten',
  it: 'le maree',
  es: 'las mareas',
  pt: 'as marés',
};
