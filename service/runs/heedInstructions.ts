import type { Words } from '../area/scenario.ts';
import { projects } from '../projects/projects.ts';
import { threads } from '../threads/threads.ts';
import type { Work } from './work.ts';

const MOST_LETTERS = 200;

const HEEDS: Words = {
  en: 'In this project I keep to this: “{{instructions}}”',
  fr: 'Dans ce projet, je m’en tiens à ceci : « {{instructions}} »',
  de: 'In diesem Projekt halte ich mich daran: «{{instructions}}»',
  it: 'In questo progetto mi attengo a questo: «{{instructions}}»',
  es: 'En este proyecto me atengo a esto: «{{instructions}}»',
  pt: 'Neste projeto sigo isto: «{{instructions}}»',
};

/** With what an example thinks first when the project has instructions; nothing when it has none. */
export function heedInstructions({ service, run }: Work): string {
  const { accountId, threadId, locale } = run;
  const projectId = threads.find(service, accountId, threadId)?.data.projectId;
  const project = projectId ? projects.find(service, accountId, projectId) : undefined;
  const instructions = project?.data.customInstructions?.replace(/\s+/g, ' ') ?? '';
  if (!instructions) return '';
  const isLong = instructions.length > MOST_LETTERS;
  const shown = isLong ? `${instructions.slice(0, MOST_LETTERS).trimEnd()}…` : instructions;
  return `${HEEDS[locale].replace('{{instructions}}', () => shown)}\n\n`;
}
