import type { Locale } from '#lib/core/texts/locale.ts';
import type { Scenario } from '../area/scenario.ts';
import type { Service } from '../common/service.ts';
import { readRequest } from './request.ts';

type Examples = Pick<Service, 'handedIn'>;

/** The examples of all areas. */
export function scenariosOf({ handedIn }: Examples): Scenario[] {
  return handedIn.flatMap(({ examples }) => examples ?? []);
}

/** Undefined for a scenario of another version. */
export function scenarioNamed(areas: Examples, name: string): Scenario | undefined {
  return [...scenariosOf(areas), catalogueOf(areas)].find((scenario) => scenario.name === name);
}

/**
 * What an agent does about a request. "/play lesson on volcanoes" plays the scenario `lesson` as if
 * "on volcanoes" had been asked; a name that there is none of shows which there are.
 */
export function chooseScenario(
  areas: Examples,
  objective: string,
  locale: Locale,
): { scenario: Scenario; subject: string } {
  const played = /^\/play(?:\s+(\S+))?(?:\s+([^]+))?$/.exec(objective.trim());
  if (!played) {
    const request = readRequest(objective, locale);
    const suitable = scenariosOf(areas).find(({ suits }) => suits?.(request));
    return { scenario: suitable ?? catalogueOf(areas), subject: objective };
  }
  const [, name = '', asked = ''] = played;
  const scenario = scenarioNamed(areas, name) ?? catalogueOf(areas);
  const subject = asked || (scenario.suits ? EXAMPLE[locale] : scenario.title);
  return { scenario, subject };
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
