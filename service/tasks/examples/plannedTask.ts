import * as v from 'valibot';
import { EXAMPLE_KEYS, type ExampleKey, type MailExampleKey } from '#lib/tasks/records.ts';
import type { Scenario, Scene } from '../../area/scenario.ts';
import { unmarked } from '#lib/core/unmarked.ts';
import { tool, type CallingRun } from '../../area/tool.ts';
import { words } from '../../area/words.ts';
import { plain } from '../../common/plain.ts';
import type { Service } from '../../common/service.ts';
import { projects } from '../../projects/projects.ts';
import { threads } from '../../threads/threads.ts';
import { entryOfRun, runsOf } from '../taskRuns.ts';
import { findTask } from '../tasks.ts';
import { dayAhead, goalsWeek, lateSteps, oneThing } from './goalLooks.ts';
import { FOLD, type Look, type Looking } from './look.ts';
import {
  cardsToday,
  missedCards,
  quietDecks,
  revisionMonth,
  threeQuestions,
} from './revisionLooks.ts';
import {
  oldDocuments,
  oldFind,
  projectNews,
  projectWeek,
  quietProjects,
  yesterday,
} from './workLooks.ts';

/** The mails of a person are looked at where they are kept. */
export type LookedAt = Exclude<ExampleKey, MailExampleKey>;

const LOOKS: Record<LookedAt, Look> = {
  cardsToday,
  dayAhead,
  yesterday,
  projectWeek,
  goalsWeek,
  missedCards,
  revisionMonth,
  oldDocuments,
  quietProjects,
  oldFind,
  threeQuestions,
  oneThing,
  projectNews,
  quietDecks,
  lateSteps,
};

export const LOOKED_AT = EXAMPLE_KEYS.filter((key): key is LookedAt => Object.hasOwn(LOOKS, key));

/** What agents without a model look with. */
export const lookTools = {
  task_look: tool({
    does: 'Looks at what a planned task is about.',
    played: true,
    args: v.object({ example: v.picklist(LOOKED_AT) }),
    ownWords: true,
    act({ service, run }, { example }) {
      const found = LOOKS[example](lookingFor(service, run));
      if (!found) return { ok: true, output: '' };
      const { title, lines, sheet } = found;
      const text = `# ${plain(title)}\n\n${lines.join('\n').trim()}`;
      return { ok: true, output: sheet === undefined ? text : text + FOLD + sheet };
    },
  }),
};

function lookingFor(service: Service, { id, accountId, threadId, locale }: CallingRun): Looking {
  const entry = entryOfRun(service, id);
  const task = entry && findTask(service, accountId, entry.taskId);
  const before = task && runsOf(service, task.id).find(isLook);
  const all = projects.all(service, accountId).filter(({ data }) => data.archivedAt === null);
  const placeId = task?.projectId ?? threads.find(service, accountId, threadId)?.data.projectId;
  const project =
    all.find((one) => one.id === placeId) ??
    // The longest name: "Harbour" stands in "Harbour museum" too.
    all
      .toSorted((one, other) => other.data.name.length - one.data.name.length)
      .find(({ data }) => data.name !== '' && task?.objective.includes(data.name));
  return {
    service,
    accountId,
    locale,
    at: service.clock.now(),
    since: before?.at,
    project: project && { id: project.id, name: project.data.name },
  };
}

const isLook = ({ outcome }: { outcome: string }) => outcome === 'completed' || outcome === 'empty';

/** The parts of what `task_look` answers. */
function partsOf(found = '') {
  const [first = '', ...rest] = found.split('\n');
  const [shown = '', sheet] = rest.join('\n').split(FOLD);
  const title = unmarked(first.replace(/^# /, ''));
  return {
    title,
    summary: shown.trim().split('\n').slice(0, MOST_LINES),
    hasSheet: sheet !== undefined,
  };
}

const MOST_LINES = 16;

/** Every edition is a document of its own: "Three questions 2.md". */
function editions({ files, known: { found } }: Scene) {
  const name = partsOf(found).title.replace(/\s*:.*$/, '');
  const count = files.filter((path) => path.startsWith(`${name} `)).length;
  return { next: `${name} ${count + 1}.md`, last: `${name} ${count}.md` };
}

/** A planned run without a model, of a task that was begun from an example. */
export const plannedTask: Scenario = {
  name: 'plannedTask',
  title: 'Does a planned task that comes as an example',
  reads: () => ({ example: 'dayAhead' }),
  steps: [
    {
      does: 'use',
      tool: 'task_look',
      with: ({ made, known: { example = '' } }) => (made === 0 ? { example } : undefined),
      keeps: 'found',
      words: words(
        'Regarde ce qu’il en est',
        'Looks how things are',
        'Sieht nach, wie es steht',
        'Guarda come stanno le cose',
        'Mira cómo está todo',
        'Vê como estão as coisas',
      ),
    },
    {
      does: 'use',
      tool: 'write',
      when: 'found',
      with: (scene) =>
        scene.made === 0 && partsOf(scene.known['found']).hasSheet
          ? { path: editions(scene).next, text: '{{found}}' }
          : undefined,
      hands: true,
      words: words(
        'Écrit le document',
        'Writes the document',
        'Schreibt das Dokument',
        'Scrive il documento',
        'Escribe el documento',
        'Escreve o documento',
      ),
    },
    {
      does: 'use',
      tool: 'task_report',
      when: ['found', 'isPlanned'],
      with(scene) {
        if (scene.made > 0) return undefined;
        const { title, summary, hasSheet } = partsOf(scene.known['found']);
        const documents = hasSheet ? [editions(scene).last] : [];
        return { title, summary: summary.join('\n'), documents };
      },
      words: words(
        'Dépose le résultat',
        'Files the result',
        'Legt das Ergebnis ab',
        'Deposita il risultato',
        'Deja el resultado',
        'Entrega o resultado',
      ),
    },
    { does: 'say', when: 'found', words: '{{found}}' },
    {
      does: 'say',
      unless: 'found',
      words: words(
        'Rien de nouveau cette fois.',
        'Nothing new this time.',
        'Diesmal nichts Neues.',
        'Niente di nuovo questa volta.',
        'Nada nuevo esta vez.',
        'Nada de novo desta vez.',
      ),
    },
  ],
};
