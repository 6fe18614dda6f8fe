import type { Scenario, Values } from '../../../area/scenario.ts';
import { CLOSING, now, tell } from './staging.ts';

const SITE = '{{run}}-site';
const JOB = { jobId: '{{run}}-film', kind: 'video' };

const PHASES: readonly Values[] = [
  { phase: 'searching', done: 3, unit: 'sources', host: 'tides.example' },
  { phase: 'reading', done: 2, total: 5, unit: 'pages' },
  { phase: 'declared', phaseKey: 'skill.phase.site.check' },
  { phase: 'drafting', done: 420, unit: 'words' },
  { phase: 'building', tokens: 1_800 },
  { phase: 'verifying' },
];

/** How a skill gets on, what it shows meanwhile, and what it delivers. */
export const media: Scenario = {
  name: 'media',
  title: 'Phases and previews of skills, and media jobs',
  steps: [
    tell('step.update', { stepId: SITE, skillId: 'site', status: 'running', startedAt: now }),
    ...PHASES.map((phase) => tell('skill.phase', phase)),
    tell('skill.preview.slide', { stepId: SITE, index: 0, title: 'Tides' }),
    tell('skill.preview.browser', {
      stepId: SITE,
      url: 'https://tides.example/',
      title: 'Tides',
      phase: 'loaded',
    }),
    tell('skill.effect_emitted', { stepId: SITE, effectType: 'message' }),
    tell('effect.delivered', {
      id: '{{run}}-word',
      nodeId: 'message.info',
      content: {
        en: 'The first page can be looked at already.',
        fr: 'La première page est déjà visible.',
        de: 'Die erste Seite kann man schon ansehen.',
        it: 'La prima pagina si può già guardare.',
        es: 'La primera página ya se puede ver.',
        pt: 'A primeira página já pode ser vista.',
      },
      alreadyStreamed: false,
    }),
    tell('step.update', { stepId: SITE, skillId: 'site', status: 'done', completedAt: now }),
    tell('media_job.queued', JOB),
    tell('media_job.started', JOB),
    tell('media_job.ended', { ...JOB, status: 'completed' }, 'The film is done'),
    { does: 'say', words: CLOSING },
  ],
};
