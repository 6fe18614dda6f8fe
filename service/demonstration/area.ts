import { resolveLocale, type Locale } from '@dovrane/ui/languages/locale.ts';
import type { Area } from '../area/area.ts';
import type { Account } from '../common/accounts.ts';
import type { Service } from '../common/service.ts';
import { newProject, projects } from '../projects/projects.ts';
import { listedRequests } from '../runs/proposedRequests.ts';
import { addMessage } from '../threads/messages.ts';
import { newThread, threads } from '../threads/threads.ts';
import { de } from './de.ts';
import type { Conversation, Demonstration } from './demonstration.ts';
import { en } from './en.ts';
import { es } from './es.ts';
import { exercises } from './exercises.ts';
import { fr } from './fr.ts';
import { it } from './it.ts';
import { fillLibrary } from './library/fillLibrary.ts';
import { pt } from './pt.ts';
import { fillSchoolTrip } from './schoolTrip/fillSchoolTrip.ts';
import { proposeQuestion } from './schoolTrip/proposeQuestion.ts';

const DEMONSTRATIONS: Record<Locale, Demonstration> = { en, fr, it, de, es, pt };

/** A new account begins with a few projects, conversations and files, so that no page is empty. */
export const demonstrationArea: Area = {
  welcome(service, account) {
    fillSchoolTrip(service, account);
    fill(service, account);
    fillLibrary(service, account);
  },
  proposes: proposeQuestion,
  examples: exercises,
};

function fill(service: Service, account: Account): void {
  const locale = resolveLocale(account.locale);
  const { projects: examples, conversations } = DEMONSTRATIONS[locale];
  const requests = listedRequests(service, account.id, locale);
  // Lists show the newest first, so the last example is stored first, and each a while before the next.
  let at = service.clock.now() - 5 * HOUR;
  const add = (conversation: Conversation, projectId: string | null) => {
    at += HOUR;
    const answer = conversation.answer.replace('{{requests}}', () => requests);
    addConversation(service, account.id, { ...conversation, answer }, projectId, at);
  };
  for (const { conversations, ...members } of examples.toReversed()) {
    const pinned = members.name === examples[0]?.name;
    const project = projects.create(service, account.id, newProject({ ...members, pinned }));
    for (const conversation of conversations.toReversed()) add(conversation, project.id);
  }
  for (const conversation of conversations.toReversed()) add(conversation, null);
}

const MINUTE = 60 * 1000;
const HOUR = 60 * MINUTE;

function addConversation(
  service: Service,
  accountId: string,
  { title, question, answer }: Conversation,
  projectId: string | null,
  at: number,
): void {
  const { id } = threads.create(service, accountId, { ...newThread(at, projectId), title });
  addMessage(service, accountId, id, { role: 'user', content: question, at: at - MINUTE });
  addMessage(service, accountId, id, { role: 'assistant', content: answer, at });
}
