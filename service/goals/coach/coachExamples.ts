import type { Scenario, Step } from '../../area/scenario.ts';
import { words } from '../../area/words.ts';
import { coachSkill } from './coachSkill.ts';

/** A request for a plan names its goal by the id. */
const ID = /\b[\da-f]{8}(?:-[\da-f]{4}){3}-[\da-f]{12}\b/;
const PLANNING = /\b(re)?(plan|pian)/;

/** "How am I doing with my goals?", in plain letters. */
const OWN_GOALS =
  /\b(my goals|mes objectifs|meine[nr]? ziele[n]?|(i )?miei obiettivi|mis objetivos|(os )?meus objetivos)\b/;

/** Whether somebody asks for a plan. Of a goal, the title tells nothing about that: "Learn the piano". */
export const asksForPlan = (said: string, title = ''): boolean =>
  PLANNING.test(said.replaceAll(title, '').normalize('NFKD').toLowerCase());

const readGoal: Step = {
  does: 'use',
  tool: 'goal_read',
  with: { goalId: '{{goal}}' },
  words: words(
    'Lit l’objectif et ce qui a été fait',
    'Reads the goal and what was done',
    'Liest das Ziel und was getan wurde',
    'Legge l’obiettivo e che cosa è stato fatto',
    'Lee el objetivo y lo que se ha hecho',
    'Lê o objetivo e o que foi feito',
  ),
};

const giveAccount = (isNew: boolean): Step => ({
  does: 'use',
  tool: 'goal_account',
  with: { goalId: '{{goal}}', isNew },
  keeps: 'account',
  words: words(
    'Fait le point',
    'Takes stock',
    'Zieht Bilanz',
    'Fa il punto',
    'Hace balance',
    'Faz o ponto da situação',
  ),
});

/** What exists changes by a proposal only. */
const rethink: readonly Step[] = [
  {
    does: 'use',
    tool: 'goal_rethink',
    unless: 'tracks',
    with: { goalId: '{{goal}}' },
    keeps: 'proposal',
    words: words(
      'Compare le plan et ce qui a été fait',
      'Compares the plan with what was done',
      'Vergleicht den Plan mit dem, was getan wurde',
      'Confronta il piano con quello che è stato fatto',
      'Compara el plan con lo que se ha hecho',
      'Compara o plano com o que foi feito',
    ),
  },
  {
    does: 'use',
    tool: 'plan_propose',
    when: 'proposal',
    with: ({ made, known: { proposal = '' } }) =>
      made === 0 ? { goalId: '{{goal}}', proposal } : undefined,
    words: words(
      'Propose un changement',
      'Proposes a change',
      'Schlägt eine Änderung vor',
      'Propone un cambiamento',
      'Propone un cambio',
      'Propõe uma mudança',
    ),
  },
];

const NO_GOAL = words(
  'Je ne vois pas encore d’objectif avec un plan. Notez ce que vous voulez atteindre sous [Objectifs](/goals), puis demandez-moi un plan.',
  'I see no goal with a plan yet. Write down what you want to reach under [Goals](/goals), then ask me for a plan.',
  'Ich sehe noch kein Ziel mit einem Plan. Notieren Sie unter [Ziele](/goals), was Sie erreichen möchten, und bitten Sie mich dann um einen Plan.',
  'Non vedo ancora un obiettivo con un piano. Scrivi sotto [Obiettivi](/goals) che cosa vuoi raggiungere, poi chiedimi un piano.',
  'Todavía no veo ningún objetivo con un plan. Apunta en [Objetivos](/goals) lo que quieres alcanzar y pídeme después un plan.',
  'Ainda não há nenhum objetivo com um plano. Em [Objetivos](/goals) escreve-se o que se quer alcançar; depois, basta pedir-me um plano.',
);

const WHAT_I_SEE = words(
  'Voici où vous en êtes :\n\n{{account}}',
  'This is how far you are:\n\n{{account}}',
  'So weit sind Sie:\n\n{{account}}',
  'Ecco a che punto sei:\n\n{{account}}',
  'Así vas:\n\n{{account}}',
  'É este o ponto da situação:\n\n{{account}}',
);

const I_PROPOSE = words(
  '\n\nJe changerais quelque chose au plan. Ma proposition vous attend sous [Objectifs](/goals#goal-{{goal}}) : rien ne change sans votre accord.',
  '\n\nI would change something in the plan. My proposal waits for you under [Goals](/goals#goal-{{goal}}): nothing changes without your yes.',
  '\n\nIch würde am Plan etwas ändern. Mein Vorschlag wartet unter [Ziele](/goals#goal-{{goal}}) auf Sie: Ohne Ihr Ja ändert sich nichts.',
  '\n\nCambierei qualcosa nel piano. La mia proposta ti aspetta sotto [Obiettivi](/goals#goal-{{goal}}): niente cambia senza il tuo sì.',
  '\n\nYo cambiaría algo en el plan. Mi propuesta te espera en [Objetivos](/goals#goal-{{goal}}): nada cambia sin tu sí.',
  '\n\nEu mudaria algo no plano. A minha proposta está à espera em [Objetivos](/goals#goal-{{goal}}): nada muda sem um sim.',
);

const PLAN_FITS = words(
  '\n\nLe plan convient : je n’y changerais rien.',
  '\n\nThe plan fits: I would change nothing in it.',
  '\n\nDer Plan passt: Ich würde nichts daran ändern.',
  '\n\nIl piano va bene: non cambierei nulla.',
  '\n\nEl plan encaja: yo no cambiaría nada.',
  '\n\nO plano está bem: eu não mudaria nada.',
);

const joined = (...all: readonly (typeof NO_GOAL)[]) =>
  words(
    all.map(({ fr }) => fr).join(''),
    all.map(({ en }) => en).join(''),
    all.map(({ de }) => de).join(''),
    all.map(({ it }) => it).join(''),
    all.map(({ es }) => es).join(''),
    all.map(({ pt }) => pt).join(''),
  );

const sayRethought: readonly Step[] = [
  { does: 'say', when: ['account', 'proposal'], words: joined(WHAT_I_SEE, I_PROPOSE) },
  {
    does: 'say',
    when: 'account',
    unless: ['proposal', 'tracks'],
    words: joined(WHAT_I_SEE, PLAN_FITS),
  },
  { does: 'say', unless: 'account', words: NO_GOAL },
];

const plans: Scenario = {
  name: 'coachPlans',
  title: 'Plans a goal, or proposes another plan',
  suits: ({ text }) => ID.test(text) && asksForPlan(text),
  reads: ({ text }) => ({ goal: ID.exec(text)?.[0] ?? '' }),
  skill: coachSkill,
  steps: [
    readGoal,
    {
      does: 'use',
      tool: 'goal_sketch',
      with: { goalId: '{{goal}}' },
      keeps: 'tracks',
      words: words(
        'Réfléchit à un plan',
        'Thinks a plan through',
        'Überlegt sich einen Plan',
        'Pensa a un piano',
        'Piensa un plan',
        'Pensa num plano',
      ),
    },
    {
      does: 'use',
      tool: 'goal_track_add',
      when: 'tracks',
      with({ made, known: { tracks = '' } }) {
        const track = tracks.split('\n')[made];
        return track ? { goalId: '{{goal}}', track } : undefined;
      },
      words: words(
        'L’ajoute à l’objectif',
        'Adds it to the goal',
        'Fügt ihn dem Ziel hinzu',
        'Lo aggiunge all’obiettivo',
        'Lo añade al objetivo',
        'Junta-o ao objetivo',
      ),
    },
    ...rethink,
    { ...giveAccount(true), when: 'tracks' },
    { ...giveAccount(false), unless: 'tracks' },
    {
      does: 'say',
      when: ['account', 'tracks'],
      words: words(
        'Votre plan est prêt sous [Objectifs](/goals#goal-{{goal}}) :\n\n{{account}}\n\nChangez ce qui ne vous convient pas. Notez ce que vous faites : chaque semaine, je peux regarder avec vous où vous en êtes.',
        'Your plan stands under [Goals](/goals#goal-{{goal}}):\n\n{{account}}\n\nChange whatever doesn’t suit you. Log what you do: each week I can look with you how far you are.',
        'Ihr Plan steht unter [Ziele](/goals#goal-{{goal}}):\n\n{{account}}\n\nÄndern Sie, was Ihnen nicht passt. Halten Sie fest, was Sie tun: Jede Woche kann ich mit Ihnen ansehen, wie weit Sie sind.',
        'Il tuo piano è sotto [Obiettivi](/goals#goal-{{goal}}):\n\n{{account}}\n\nCambia quello che non ti va. Annota quello che fai: ogni settimana posso guardare con te a che punto sei.',
        'Tu plan está en [Objetivos](/goals#goal-{{goal}}):\n\n{{account}}\n\nCambia lo que no te convenga. Apunta lo que haces: cada semana puedo mirar contigo cómo vas.',
        'O plano está em [Objetivos](/goals#goal-{{goal}}):\n\n{{account}}\n\nTudo nele se pode mudar. Com o que for anotado, posso ver todas as semanas em que ponto se está.',
      ),
    },
    ...sayRethought,
  ],
};

/** What happens each week. */
const reviews: Scenario = {
  name: 'coachReviews',
  title: 'Reviews what was done for a goal',
  reads: () => ({ goal: '' }),
  skill: coachSkill,
  steps: [readGoal, giveAccount(false), ...rethink, ...sayRethought],
};

const talks: Scenario = {
  name: 'coachTalks',
  title: 'Says how far somebody is with their goals',
  suits: ({ plain, files }) => files.length === 0 && OWN_GOALS.test(plain),
  reads: () => ({ goal: '' }),
  skill: coachSkill,
  steps: [
    readGoal,
    giveAccount(false),
    { does: 'say', when: 'account', words: WHAT_I_SEE },
    { does: 'say', unless: 'account', words: NO_GOAL },
  ],
};

export const coachExamples: readonly Scenario[] = [plans, reviews, talks];
