import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import { fillTemplate } from '@dovrane/ui/languages/template.ts';
import type { BlockReason } from '#lib/tasks/records.ts';
import type { Words } from '../area/scenario.ts';
import { words } from '../area/words.ts';
import type { Service } from '../common/service.ts';
import type { Task } from './tasks.ts';

/** Why a planned run did not take place, in the language of the account. */
export function reasonText(
  service: Service,
  { accountId, zone }: Pick<Task, 'accountId' | 'zone'>,
  reason: BlockReason,
  args: Readonly<Record<string, unknown>> = {},
): string {
  const locale = resolveLocale(service.accounts.find(accountId)?.locale);
  const { dueAt, wall } = args;
  const when =
    typeof dueAt === 'string'
      ? new Intl.DateTimeFormat(locale, {
          dateStyle: 'medium',
          timeStyle: 'short',
          timeZone: zone,
        }).format(new Date(dueAt))
      : '';
  return fillTemplate(REASONS[reason][locale], locale, {
    when,
    zone,
    wall: typeof wall === 'string' ? wall : '',
  });
}

const NOT_BEGUN = words(
  'L’exécution n’a pas pu commencer.',
  'The run could not begin.',
  'Die Ausführung konnte nicht beginnen.',
  'L’esecuzione non è potuta iniziare.',
  'La ejecución no pudo empezar.',
  'A execução não conseguiu começar.',
);

const REASONS: Record<BlockReason, Words> = {
  too_late: words(
    'Prévue le {{when}}, l’exécution aurait eu plus d’une heure de retard.',
    'Planned for {{when}}, the run would have been more than an hour late.',
    'Geplant war {{when}}: Die Ausführung wäre mehr als eine Stunde zu spät gewesen.',
    'Prevista per {{when}}, l’esecuzione avrebbe avuto più di un’ora di ritardo.',
    'Prevista para {{when}}, la ejecución habría llegado con más de una hora de retraso.',
    'Prevista para {{when}}, a execução teria mais de uma hora de atraso.',
  ),
  clock_stepped_over: words(
    'Ce jour-là, l’heure {{wall}} n’existait pas ({{zone}}) : les horloges ont avancé.',
    'On that day there was no {{wall}} ({{zone}}): the clocks went forward.',
    'An diesem Tag gab es {{wall}} Uhr nicht ({{zone}}): Die Uhren wurden vorgestellt.',
    'Quel giorno le {{wall}} non esistevano ({{zone}}): gli orologi sono andati avanti.',
    'Ese día no existieron las {{wall}} ({{zone}}): los relojes se adelantaron.',
    'Nesse dia não houve {{wall}} ({{zone}}): os relógios adiantaram-se.',
  ),
  no_assistant: words(
    'Sans modèle de langage, aucun agent ne sait faire cette tâche.',
    'Without a language model, no agent knows how to do this task.',
    'Ohne Sprachmodell weiss kein Agent, wie diese Aufgabe zu erledigen ist.',
    'Senza un modello linguistico nessun agente sa svolgere questo compito.',
    'Sin un modelo de lenguaje, ningún agente sabe hacer esta tarea.',
    'Sem um modelo de linguagem, nenhum agente sabe fazer esta tarefa.',
  ),
  turn_open: words(
    'L’exécution précédente était encore en cours.',
    'The run before was still going on.',
    'Die vorherige Ausführung lief noch.',
    'L’esecuzione precedente era ancora in corso.',
    'La ejecución anterior seguía en curso.',
    'A execução anterior ainda decorria.',
  ),
  still_waiting: words(
    'L’exécution précédente attend encore votre réponse.',
    'The run before still waits for your answer.',
    'Die vorherige Ausführung wartet noch auf Ihre Antwort.',
    'L’esecuzione precedente aspetta ancora la tua risposta.',
    'La ejecución anterior sigue esperando tu respuesta.',
    'A execução anterior ainda espera por uma resposta.',
  ),
  pass_never_returned: NOT_BEGUN,
  thread_not_created: NOT_BEGUN,
  instruction_not_posted: NOT_BEGUN,
};
