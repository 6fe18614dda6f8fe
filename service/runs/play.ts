import type { Locale } from '@dovrane/ui/languages/locale.ts';
import type { FollowUp, Known, Request, Scenario } from '../area/scenario.ts';
import type { AgentCall } from '../area/agentCall.ts';
import type { Service } from '../common/service.ts';
import { skillOff } from '../skills/skillOff.ts';
import { readRequest, type BesideWords } from './request.ts';
import { runsOfThread, type Run } from './runs.ts';
import { helperExamples } from './scenarios/helpers.ts';

type Examples = Pick<Service, 'handedIn'>;

/** The examples of all areas. */
export function scenariosOf({ handedIn }: Examples): Scenario[] {
  return handedIn.flatMap(({ examples }) => examples ?? []);
}

/** Without those that belong to a skill which is switched off. */
export function offeredScenarios(areas: Examples, off?: ReadonlySet<string>): Scenario[] {
  return scenariosOf(areas).filter((one) => isOn(one, off));
}

/** Undefined for a scenario of another version. */
export function scenarioNamed(areas: Examples, name: string): Scenario | FollowUp | undefined {
  const scenarios = scenariosOf(areas);
  const followUps = scenarios.flatMap(({ next }) => next ?? []);
  return [...scenarios, ...followUps, ...helperExamples, skillOff, catalogue].find(
    (one) => one.name === name,
  );
}

/** What was done in a conversation, for the words that follow. */
export type Before = Pick<Run, 'scenario' | 'subject' | 'answers'>;

/** What a request comes with. */
interface Brought extends BesideWords {
  /** How much of it the files of the project hold. */
  held?: number | undefined;
  /** The skills that the person has switched off. */
  off?: ReadonlySet<string>;
}

interface Chosen {
  scenario: Scenario | FollowUp;
  subject: string;
  known: Known;
}

/**
 * What an agent does about a request. "/play lesson on volcanoes" plays the scenario `lesson` as if
 * "on volcanoes" had been asked; a name that there is none of shows which there are. Whatever belongs to
 * a skill that is switched off is not played: the person hears why.
 */
export function chooseScenario(
  areas: Examples,
  objective: string,
  locale: Locale,
  before?: Before,
  brought: Brought = {},
): Chosen {
  const played = /^\/play(?:\s+(\S+))?(?:\s+([^]+))?$/.exec(objective.trim());
  const chosen = played
    ? chooseByName(areas, locale, brought, played[1], played[2])
    : chooseByWords(areas, readRequest(objective, locale, brought), objective, before, brought);
  const skill = withFollowUp(areas, chosen.scenario.name)?.skill;
  if (!skill || !brought.off?.has(skill.id)) return chosen;
  return { scenario: skillOff, subject: chosen.subject, known: { skill: skill.name[locale] } };
}

/** What an agent does that was called to go about some words in this way. */
export function playFor(
  areas: Examples,
  { scenario: name, known }: NonNullable<AgentCall['plays']>,
  words: string,
  locale: Locale,
): Chosen {
  const scenario = scenariosOf(areas).find((one) => one.name === name);
  if (!scenario) return listScenarios(areas);
  const read = scenario.reads?.(readRequest(words, locale));
  return { scenario, subject: words, known: { ...read, ...known } };
}

function chooseByName(
  areas: Examples,
  locale: Locale,
  { off }: Brought,
  name = '',
  asked = '',
): Chosen {
  const scenario = scenariosOf(areas).find((one) => one.name === name);
  if (!scenario) return listScenarios(areas, off);
  const subject = asked || (scenario.suits ? EXAMPLE[locale] : scenario.title);
  return { scenario, subject, known: scenario.reads?.(readRequest(subject, locale)) ?? {} };
}

function chooseByWords(
  areas: Examples,
  request: Request,
  objective: string,
  before: Before | undefined,
  { held, off }: Brought,
): Chosen {
  // What is only said by the way was not asked for, so nobody misses it.
  const choice = scenariosOf(areas).filter((one) => !one.aside || isOn(one, off));
  const scenario = choice.find(({ suits }) => suits?.(request, held));
  if (!scenario) return listScenarios(areas, off);
  const brings = request.files.length > 0;
  const ordersAnother =
    brings || scenario.clear || (request.orders && !request.changes && !scenario.aside);
  const last = before && !ordersAnother ? withFollowUp(areas, before.scenario) : undefined;
  for (const followUp of last?.next ?? []) {
    const known = followUp.hears(request, before?.answers ?? {});
    if (known) return { scenario: followUp, subject: before?.subject ?? objective, known };
  }
  return { scenario, subject: objective, known: scenario.reads?.(request) ?? {} };
}

/** The scenario of this name, or the one that goes on with a follow-up of this name. */
function withFollowUp(areas: Examples, name: string): Scenario | undefined {
  return scenariosOf(areas).find((one) =>
    [one, ...(one.next ?? [])].some((each) => each.name === name),
  );
}

function isOn({ skill }: Scenario, off?: ReadonlySet<string>): boolean {
  return !skill || !off?.has(skill.id);
}

/** How far back somebody looks who answers. */
const REMEMBERED = 10;

/** The last thing that an agent brought to its end in a conversation; what was said by the way is none. */
export function lastPlayed(
  service: Service,
  { accountId, threadId }: Pick<Run, 'accountId' | 'threadId'>,
): Before | undefined {
  const all = [...scenariosOf(service), skillOff];
  const asides = new Set(all.flatMap(({ name, aside }) => (aside ? name : [])));
  const runs = runsOfThread(service, accountId, threadId, { start: 0, limit: REMEMBERED });
  return runs.find(({ status, scenario }) => status === 'completed' && !asides.has(scenario));
}

/** Lists the others. */
const catalogue: Scenario = {
  name: 'catalogue',
  title: 'The scenarios there are',
  steps: [{ does: 'say', words: '{{scenarios}}' }],
};

function listScenarios(areas: Examples, off?: ReadonlySet<string>): Chosen {
  const lines = offeredScenarios(areas, off).map(
    ({ name, title }) => `- \`/play ${name}\`: ${title}`,
  );
  return { scenario: catalogue, subject: catalogue.title, known: { scenarios: lines.join('\n') } };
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
