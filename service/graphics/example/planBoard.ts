import type { Value, Values } from '../../area/scenario.ts';
import { words } from '../../area/words.ts';

const INK = '#1d3557';
const [LEFT, WIDTH] = [64, 666];

/** A title, and below it what somebody goes on writing. */
const part = (id: string, y: number, title: Value, body: Value): Values => ({
  id,
  kind: 'text',
  x: LEFT,
  y,
  wrapWidth: WIDTH,
  fontSize: 20,
  lineHeight: 1.4,
  fill: INK,
  text: [{ text: title, bold: true, fontSize: 30 }, '\n', body],
});

const title = (text: Value): Values => ({ text: [{ text, bold: true }], bg: '#dbeafe' });
const row = (text: Value): Value => [{ text }, { text: '[…]' }, { text: '[…]' }];

/** A plan on one page, with headings and a table. */
export const PLAN: Values = {
  name: words('Plan', 'Plan', 'Plan', 'Piano', 'Plan', 'Plano'),
  width: 794,
  height: 1123,
  shapes: [
    {
      id: 'title',
      kind: 'text',
      text: '{{title}}',
      x: LEFT,
      y: 120,
      fontSize: 48,
      bold: true,
      lineHeight: 1.1,
      wrapWidth: WIDTH,
      fill: INK,
    },
    part(
      'goal',
      270,
      words('But', 'Goal', 'Ziel', 'Obiettivo', 'Objetivo', 'Objetivo'),
      words(
        '[Ce qui sera différent à la fin, en une phrase]',
        '[What will be different at the end, in one sentence]',
        '[Was am Ende anders ist, in einem Satz]',
        '[Che cosa sarà diverso alla fine, in una frase]',
        '[Lo que será distinto al final, en una frase]',
        '[O que será diferente no fim, numa frase]',
      ),
    ),
    part(
      'steps',
      400,
      words('Étapes', 'Steps', 'Schritte', 'Passi', 'Pasos', 'Passos'),
      words(
        '• Décider qui participe\n• Se répartir les tâches\n• Regarder ensemble où l’on en est',
        '• Decide who takes part\n• Share out the tasks\n• Look together at how far we are',
        '• Entscheiden, wer mitmacht\n• Die Aufgaben verteilen\n• Gemeinsam schauen, wie weit wir sind',
        '• Decidere chi partecipa\n• Dividersi i compiti\n• Guardare insieme a che punto si è',
        '• Decidir quién participa\n• Repartir las tareas\n• Ver juntos cómo va todo',
        '• Decidir quem participa\n• Repartir as tarefas\n• Ver em conjunto como vai tudo',
      ),
    ),
    part(
      'who',
      600,
      words(
        'Qui fait quoi',
        'Who does what',
        'Wer macht was',
        'Chi fa che cosa',
        'Quién hace qué',
        'Quem faz o quê',
      ),
      '',
    ),
    {
      id: 'tasks',
      kind: 'table',
      x: LEFT,
      y: 630,
      cols: [306, 180, 180],
      rows: [40, 40, 40, 40],
      fill: '#ffffff',
      stroke: '#8fa3b8',
      strokeWidth: 1,
      cells: [
        [
          title(words('Tâche', 'Task', 'Aufgabe', 'Compito', 'Tarea', 'Tarefa')),
          title(words('Qui', 'Who', 'Wer', 'Chi', 'Quién', 'Quem')),
          title(words('Jusqu’à', 'By', 'Bis', 'Entro', 'Hasta', 'Até')),
        ],
        row(words('Inviter', 'Invite people', 'Einladen', 'Invitare', 'Invitar', 'Convidar')),
        row(words('Préparer', 'Prepare', 'Vorbereiten', 'Preparare', 'Preparar', 'Preparar')),
        row(words('Ranger', 'Tidy up', 'Aufräumen', 'Riordinare', 'Recoger', 'Arrumar')),
      ],
    },
  ],
};
