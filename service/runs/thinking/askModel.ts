import { setTimeout as wait } from 'node:timers/promises';
import type { Service } from '../../common/service.ts';
import type { Answer } from '../../model/answer.ts';
import type { Lack } from '../../model/lacks.ts';
import type { ModelMessage } from '../../model/messages.ts';
import type { ModelServer } from '../../model/modelServer.ts';
import { endRun, failRun } from '../endings.ts';
import type { Run, Thinking } from '../runs.ts';
import { saysFor } from '../says.ts';
import { nextStep } from '../steps.ts';
import type { Hands, Later, Next, Work } from '../work.ts';
import { finishWriting } from '../writing.ts';
import { questionFor } from './conversation.ts';
import { endCutAnswer, toldText } from './cutAnswer.ts';
import { failFor } from './giveUp.ts';
import { offeredTool } from './offeredTools.ts';
import { showPictures } from './pictures.ts';
import { openTeller } from './teller.ts';
import { addTurn } from './turns.ts';

/** Asks the model to go on, and tells its answer as it comes. */
export function askModel(model: ModelServer, { tier }: Thinking): Later {
  return async ({ change, stopped }) => {
    const window = await model.windowOf(tier);
    const asked = change(({ run, service }) => {
      const question = run.thinking && questionFor(service, run, run.thinking, window);
      const schemaOf = (name: string) => offeredTool(service, run, name)?.schema;
      return (
        question && { question: { ...question, schemaOf }, ears: listen(service, run), service }
      );
    });
    if (!asked) return () => undefined;
    const { question, ears, service } = asked;
    const pictures = await showPictures(service, question.messages, question.shown);
    const teller = openTeller(change, question.from);
    const signal = AbortSignal.any([stopped, ears.signal]);
    const outcome = await model.ask({ ...question, pictures }, teller.tell, signal);
    ears.close();
    teller.end();
    if (outcome.ok) {
      const { fixed, all } = question.tokens;
      const use = { fixed, all: outcome.answer.tokens ?? all, window };
      return thinkingOf((work, thinking) => {
        thinking.use = use;
        return takeAnswer(work, thinking, outcome.answer);
      });
    }
    if (ears.signal.aborted) {
      return thinkingOf((work, thinking) => {
        endCutAnswer(work, thinking);
        return 0;
      });
    }
    const { lack } = outcome;
    if (lack.why === 'stopped') return () => 0;
    if (lack.why === 'too_long') {
      // What was asked was only estimated: the server knows better.
      const { all } = question.tokens;
      const learnt = lack.most !== undefined && lack.most < all ? lack.most : all * 0.7;
      await model.narrow(tier, learnt);
      const less = change(({ run, service }) =>
        run.thinking ? questionFor(service, run, run.thinking, learnt).tokens.all : all,
      );
      if (less === undefined || less < all) return () => 0;
    }
    const name = await model.nameOf(tier);
    return await askAgain(lack, { name, host: model.host }, { change, stopped });
  };
}

function thinkingOf(act: (work: Work, thinking: Thinking) => Next): (work: Work) => Next {
  return (work) => (work.run.thinking ? act(work, work.run.thinking) : undefined);
}

/** Fires when the person says something urgent. */
function listen(service: Service, run: Run) {
  const heard = new AbortController();
  const look = () => {
    if (saysFor(service, run, 'urgent').length > 0) heard.abort();
  };
  const close = service.events.onNoted(run.accountId, look);
  // Something may have been said while the question was put together.
  look();
  return { signal: heard.signal, close };
}

function takeAnswer(work: Work, thinking: Thinking, answer: Answer): Next {
  const { run, service } = work;
  const text = toldText(run, thinking);
  const isCalling = answer.calls.length > 0;
  if (text === '' && !isCalling) return takeSilence(work, thinking);
  thinking.lacking = 0;
  if (answer.cut && !isCalling && run.writing?.kind === 'text' && !thinking.continued) {
    thinking.continued = true;
    return 0;
  }
  addTurn(service, run.id, turnOf(answer, text));
  thinking.said = '';
  thinking.continued = false;
  const isLast = !isCalling && saysFor(service, run, 'all').length === 0;
  if (run.writing) {
    finishWriting(work, isLast ? 'answer' : 'prose');
    nextStep(run);
  }
  return isLast ? endRun(work, 'completed') : 0;
}

/** The answer as it goes back to the model. */
function turnOf({ thoughts, calls }: Answer, text: string): ModelMessage {
  const { as, text: thought = '' } = thoughts ?? {};
  return {
    role: 'assistant',
    content: as === 'tags' ? `<think>${thought}</think>\n\n${text}` : text,
    ...(as && as !== 'tags' && { [as]: thought }),
    ...(calls.length > 0 && { tool_calls: [...calls] }),
  };
}

/** So often in a row a model may give no answer before its run ends. */
const MOST_LACKING = 3;
const LONGEST_WAIT_MS = 10 * 60_000;
const FIRST_WAIT_MS = 500;

/** A model that only thought, or said nothing at all, is asked once more. */
function takeSilence(work: Work, thinking: Thinking): Next {
  thinking.lacking += 1;
  if (thinking.lacking < MOST_LACKING) return 0;
  return failRun(work, { runErrorKind: 'ended_without_answer' });
}

/** Waits, as long as the server asks, and tries again what may get better by that. */
async function askAgain(
  lack: Lack,
  model: { name: string; host: string },
  { change, stopped }: Hands,
): Promise<(work: Work) => Next> {
  const pause = change(({ run, log, service }) => {
    if (!run.thinking) return undefined;
    run.thinking.lacking += 1;
    const times = run.thinking.lacking;
    if (times >= MOST_LACKING || FINAL.has(lack.why)) return undefined;
    const isBusy = lack.why === 'rate_limited';
    const pause =
      (isBusy ? lack.waitMs : null) ?? (service.instant ? 0 : FIRST_WAIT_MS * 2 ** times);
    if (pause > LONGEST_WAIT_MS) return undefined;
    const exceptionType = isBusy ? 'LlmRateLimitedError' : 'LlmError';
    const retryAt = isBusy && { retryAt: service.clock.now() + pause };
    log.event(run, 'exception.caught', { exceptionType, recovered: true, ...retryAt }, lack.why);
    return pause;
  });
  if (pause === undefined) return (work) => failFor(work, lack, model);
  // Whoever stops the run wakes it up.
  await wait(pause, undefined, { signal: stopped }).catch(() => {});
  return () => 0;
}

/** What does not get better by waiting. */
const FINAL: ReadonlySet<Lack['why']> = new Set([
  'key_refused',
  'model_unknown',
  'refused',
  'too_long',
]);
