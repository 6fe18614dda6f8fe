import type { Scenario, Text, Values } from '../../../area/scenario.ts';
import { CLOSING, now, tell } from './staging.ts';

const COLLECT: Text = {
  en: 'Collect',
  fr: 'Rassembler',
  de: 'Sammeln',
  it: 'Raccogliere',
  es: 'Reunir',
  pt: 'Reunir',
};
const COMPARE: Text = {
  en: 'Compare',
  fr: 'Comparer',
  de: 'Vergleichen',
  it: 'Confrontare',
  es: 'Comparar',
  pt: 'Comparar',
};

const PLAN: Values = {
  nodes: [
    { id: 'collect', title: COLLECT, skillId: 'research' },
    { id: 'compare', title: COMPARE, skillId: 'analysis' },
  ],
  planSummary: {
    en: 'First collect, then compare',
    fr: 'D’abord rassembler, puis comparer',
    de: 'Erst sammeln, dann vergleichen',
    it: 'Prima raccogliere, poi confrontare',
    es: 'Primero reunir, luego comparar',
    pt: 'Primeiro reunir, depois comparar',
  },
};

const titled = (titleKind: string) => [
  tell('step.update', {
    stepId: `{{run}}-${titleKind}`,
    titleKind,
    status: 'running',
    startedAt: now,
  }),
  tell('step.update', {
    stepId: `{{run}}-${titleKind}`,
    titleKind,
    status: 'done',
    completedAt: now,
  }),
];

const skill = (id: string, skillId: string, title: Text, status: string) =>
  tell(
    'step.update',
    {
      stepId: `{{run}}-${id}`,
      skillId,
      title,
      status,
      ...(status === 'running' ? { startedAt: now } : { completedAt: now }),
    },
    title,
  );

const partsOf = (comparing: string) =>
  tell('step.substeps', {
    stepId: '{{run}}-collect',
    items: [
      { id: 'one', label: COLLECT, status: 'done' },
      { id: 'two', label: COMPARE, status: comparing, done: 2, total: 5 },
    ],
  });

/** Makes a plan, works on its parts side by side, changes it, and takes back an answer. */
export const planning: Scenario = {
  name: 'planning',
  title: 'A plan, its parts and its changes',
  steps: [
    tell('run.mode_resolved', { mode: 'plan' }),
    tell('run.phase_changed', { phase: 'planning' }),
    ...titled('rereading'),
    ...titled('planning'),
    tell('plan.preview', PLAN),
    tell('plan.rejected', { reason: 'order' }, 'The plan was refused'),
    tell('plan.preview', PLAN),
    tell('plan.approved', {}, 'The plan was accepted'),
    tell('run.phase_changed', { phase: 'running' }),
    tell('run.resumed'),
    tell('context.snapshot', { tokens: 12_400, limit: 200_000 }),
    tell('step.batch_started', { nodeIds: ['collect', 'compare'] }),
    tell('step.parallel_fanout', { count: 2, skillIds: ['research', 'analysis'] }),
    skill('collect', 'research', COLLECT, 'running'),
    partsOf('in_progress'),
    skill('compare', 'analysis', COMPARE, 'running'),
    tell('step.node_parallel_failure', { nodeId: 'compare', recovered: true }, 'A part failed'),
    tell('planner.parallel_downgraded', { selectedSkillId: 'research' }),
    partsOf('failed'),
    skill('collect', 'research', COLLECT, 'done'),
    skill('compare', 'analysis', COMPARE, 'failed'),
    tell('step.batch_completed', { results: [{ nodeId: 'collect' }, { nodeId: 'compare' }] }),
    tell('replan.triggered', { newMessageCount: 1 }, 'Changes the plan'),
    tell('replan.completed', { nodes: 1 }),
    ...titled('checking'),
    {
      does: 'say',
      takenBack: true,
      words: {
        en: 'This first answer claims more than the sources say, so it is about to disappear.',
        fr: 'Cette première réponse affirme plus que les sources, elle va donc disparaître.',
        de: 'Diese erste Antwort behauptet mehr, als die Quellen sagen; sie verschwindet gleich.',
        it: 'Questa prima risposta afferma più delle fonti, quindi sta per sparire.',
        es: 'Esta primera respuesta afirma más que las fuentes, así que va a desaparecer.',
        pt: 'Esta primeira resposta afirma mais do que as fontes, por isso vai desaparecer.',
      },
    },
    tell('planner.fact_check', { claims: 3, refuted: 1 }),
    { does: 'say', words: CLOSING },
  ],
};
