import type { Scenario, Text } from '../../../area/scenario.ts';
import { CLOSING, now, stagedCall, tell } from './staging.ts';

const DAY = 24 * 60 * 60 * 1000;

const QUESTION: Text = {
  en: 'How long is a tide?',
  fr: 'Combien dure une marée ?',
  de: 'Wie lange dauert eine Tide?',
  it: 'Quanto dura una marea?',
  es: '¿Cuánto dura una marea?',
  pt: 'Quanto dura uma maré?',
};

const brokenOff = (titleKind: string) =>
  tell('step.update', {
    stepId: `{{run}}-${titleKind}`,
    titleKind,
    status: 'done',
    startedAt: now,
    completedAt: now,
  });

/** What goes wrong without ending the run. */
export const trouble: Scenario = {
  name: 'trouble',
  title: 'Everything that can go wrong meanwhile',
  steps: [
    ...stagedCall({
      id: 'slow',
      tool: 'http_request',
      title: 'Asks a slow service',
      args: { url: 'https://slow.example/' },
      meanwhile: [
        tell('tool.stalled', {
          stepId: '{{run}}-slow',
          tool: 'http_request',
          budgetMs: 30_000,
          elapsedMs: 31_000,
        }),
        tell('tool.result_truncated', { stepId: '{{run}}-slow', bytes: 1_200_000 }),
      ],
    }),
    tell('llm.stream_stalled', { ms: 20_000 }),
    tell(
      'exception.caught',
      { exceptionType: 'LlmRateLimitedError', recovered: true },
      'Too many requests',
    ),
    tell('exception.caught', { exceptionType: 'ConfigError' }, 'A setting is missing'),
    tell('tool.call_failed', { toolName: 'bash', outcome: 'retried' }, 'Tried again'),
    tell('stuck', { rounds: 3 }, 'The agent goes round in circles'),
    ...['interrupted', 'model_stalled', 'service_restarted'].map(brokenOff),
    tell('side_question.answered', { question: QUESTION, answer: '12 h 25 min' }, 'Answered'),
    tell('side_question.failed', { question: QUESTION, recovered: false }, 'Not answered'),
    tell(
      'notification.info',
      {
        kind: 'storage_full',
        heldBytes: 4_200_000,
        heldUntil: (at) => new Date(at + DAY).toISOString(),
      },
      'The storage is full',
    ),
    tell(
      'notification.info',
      {
        kind: 'notice',
        message: {
          en: 'Your project asks for short answers.',
          fr: 'Votre projet demande des réponses courtes.',
          de: 'Ihr Projekt verlangt kurze Antworten.',
          it: 'Il tuo progetto chiede risposte brevi.',
          es: 'Tu proyecto pide respuestas breves.',
          pt: 'O seu projeto pede respostas curtas.',
        },
      },
      'A notice',
    ),
    tell(
      'notification.info',
      {
        kind: 'notice',
        notice: { kind: 'tool_denied_repeatedly', toolName: 'checkout', count: 3 },
      },
      'A notice',
    ),
    { does: 'say', words: CLOSING },
  ],
};
