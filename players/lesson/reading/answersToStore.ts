import type { Lesson } from '@dovrane/engines/lessons/flow/lesson.ts';
import { INTERACTION, verbOf, xapiClient } from '../../course/cmi5/xapiClient.ts';
import { readXapiLaunch } from '../../course/cmi5/xapiLaunch.ts';
import type { CompletionReporter } from './courseReports.ts';
import { responseIn, type Answer } from './interactions.ts';
import { XapiTracker, type XapiStatement } from './xapiTracker.ts';

/** Tells each answer, and how the lesson ends, to the record store that the page was launched with. */
export function answersToStore(
  lesson: Pick<Lesson, 'id'>,
  reporter: CompletionReporter,
): ((answer: Answer) => void) | undefined {
  const launch = readXapiLaunch();
  if (!launch) return undefined;
  const tracker = new XapiTracker(launch, { lesson });
  tracker.mirrorScorm(reporter);
  xapiClient()?.takeOver?.();
  return (answer) => {
    const statement = { actor: tracker.actor, ...statementOf(lesson, answer) };
    tracker.sendStatement(statement).catch((failure: unknown) => {
      console.warn('[lessons]', failure);
    });
  };
}

export function statementOf(
  { id }: Pick<Lesson, 'id'>,
  { interaction, payload }: Answer,
): Omit<XapiStatement, 'actor'> {
  const { blockKey, correct, score, maxScore } = interaction;
  const isQuiz = payload['kind'] === 'quiz' && typeof payload['maxScore'] === 'number';
  const verdict = payload['passed'] === true ? 'passed' : 'failed';
  return {
    verb: verbOf(isQuiz ? verdict : 'answered'),
    object: {
      id: `urn:dovrane:lesson:${encodeURIComponent(id)}/${blockKey}`,
      objectType: 'Activity',
      definition: INTERACTION,
    },
    result: {
      success: correct,
      score: { scaled: maxScore > 0 ? score / maxScore : 0, raw: score, min: 0, max: maxScore },
      response: responseIn(payload, ['selected', 'answers', 'order', 'matches']),
    },
  };
}
