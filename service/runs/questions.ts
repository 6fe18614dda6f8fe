import { randomUUID } from 'node:crypto';
import { readAnswer, type TypedAnswer } from '#lib/bridge/interrupts/answers.ts';
import { fieldText } from '#lib/bridge/interrupts/fieldText.ts';
import { readInterruptPayload, type InterruptPayload } from '#lib/bridge/interrupts/payloads.ts';
import { noteAsked, noteOutcome } from '../activity/approvals.ts';
import type { Asked } from '../area/scenario.ts';
import { refuse, type Refusal } from '../common/refusal.ts';
import { isAllowing, judge, keepRules, refuseRules } from '../permissions/permissionRules.ts';
import { findSecret, noteSecretUse } from '../settings/secrets.ts';
import type { Work } from './work.ts';
import type { OpenQuestion, Run } from './runs.ts';
import { nextStep, PACE } from './steps.ts';
import { textOf, valuesOf } from './texts.ts';

/**
 * Asks everything that a step asks, at the same time, and waits; the agent goes on once each question
 * has its answer. What a standing rule decides is not asked.
 */
export function ask(work: Work, asked: readonly Asked[]): number | undefined {
  const { run, service } = work;
  for (const { words, answer, payload: given } of asked) {
    const description = textOf(service, run, words);
    const payload = given
      ? valuesOf(service, run, given)
      : { type: 'input_request', inputType: 'text', description };
    const ruled = ruleFor(work, payload);
    if (ruled === 'allow') run.answers[answer] = 'yes';
    if (ruled === undefined || ruled === 'ask') openQuestion(work, payload, answer, description);
  }
  if (run.questions.length > 0) return undefined;
  nextStep(run);
  return PACE.between;
}

/** Asks the person, which suspends the run. */
export function openQuestion(
  work: Work,
  asked: Record<string, unknown>,
  answer: string,
  description: string,
): void {
  const { run, log, service } = work;
  const payload = withHolding(work, asked);
  const interruptId = randomUUID();
  log.event(run, 'interrupt.requested', { interruptId, payload }, description);
  noteAsked(service, run, interruptId, payload);
  run.questions = [...run.questions, { interruptId, payload, answer, since: service.clock.now() }];
  run.status = 'suspended';
}

/** Holds an answer against the question that it is for. */
export function checkAnswer(question: OpenQuestion, answer: unknown): TypedAnswer | Refusal {
  const payload = readInterruptPayload(question.payload);
  const read = payload && readAnswer(payload.type, answer);
  if (!read) return refuse(400, 'This does not answer the question.');
  if (payload.type === 'action_approval' && 'decision' in read.answer) {
    const { decision, rules } = read.answer;
    return refuseRules(decision, rules, payload.toolName) ?? read;
  }
  return read;
}

/** Takes the answer to an open question; the others stay open. */
export function takeAnswer(work: Work, question: OpenQuestion, given: TypedAnswer): void {
  const { run, log, service } = work;
  const { interruptId } = question;
  const payload = readInterruptPayload(question.payload);
  run.answers[`${question.answer}_id`] = interruptId;
  if (payload) Object.assign(run.answers, fillersFor(question.answer, payload, given));
  if (payload?.type === 'action_approval' && 'decision' in given.answer) {
    const { decision, rules } = given.answer;
    keepRules(service, run, decision, rules);
  }
  if (payload?.type === 'secret_request' && !('cancelled' in given.answer)) {
    noteSecretUse(service, run.accountId, payload.name);
  }
  // The call of a tool that asked tells of it itself.
  if (run.call) run.call.answer = given.answer;
  else if (payload?.type === 'clarification') {
    tellAnswers(work, question, payload.questions, given);
  }
  log.event(run, 'interrupt.resolved', { interruptId, response: given.answer });
  noteOutcome(service, run.accountId, interruptId, isYes(given) ? 'approved' : 'denied');
  run.questions = run.questions.filter((one) => one.interruptId !== interruptId);
  if (run.questions.length > 0) return;
  log.event(run, 'run.resumed_from_suspension', {});
  run.status = 'in_progress';
  if (!run.call) nextStep(run);
}

const isYes = ({ answer }: TypedAnswer): boolean =>
  'decision' in answer ? isAllowing(answer.decision) : 'approved' in answer && answer.approved;

/** What was asked and answered stays in the conversation, as the call of a tool. */
function tellAnswers(
  { run, log, service }: Work,
  { interruptId, since: startedAt }: OpenQuestion,
  questions: readonly { question: string }[],
  { answer: given }: TypedAnswer,
): void {
  const about = { stepId: interruptId, toolName: 'ask_user_question', startedAt };
  const toolArgs = { questions: questions.map(({ question }) => ({ question })) };
  const answers = 'answers' in given ? given.answers.flatMap(({ answer }) => answer || []) : [];
  log.event(run, 'step.update', { ...about, status: 'running', toolArgs });
  log.event(run, 'tool.call_completed', { ...about, answers });
  log.event(run, 'step.update', { ...about, status: 'done', completedAt: service.clock.now() });
}

/** A secret that the person has already need not be typed again. */
function withHolding({ service, run }: Work, payload: Record<string, unknown>) {
  const read = payload['type'] === 'secret_request' ? readInterruptPayload(payload) : undefined;
  if (read?.type !== 'secret_request') return payload;
  return { ...payload, held: findSecret(service, run.accountId, read.name) !== undefined };
}

function ruleFor({ service, run }: Work, payload: unknown) {
  const read = readInterruptPayload(payload);
  if (read?.type !== 'action_approval') return undefined;
  return judge(service, run, read.toolName, read.toolParams);
}

/**
 * What an answer fills: the placeholder of the question, which has no value after a no, and one more
 * for each field of a form and each of several questions, as in `{{course_level}}`.
 */
function fillersFor(name: string, payload: InterruptPayload, given: TypedAnswer): Run['answers'] {
  const { answer } = given;
  if ('cancelled' in answer) return {};
  if ('approved' in answer || 'decision' in answer) return isYes(given) ? { [name]: 'yes' } : {};
  if ('selectedOptionId' in answer) return { [name]: 'yes' };
  if ('inputValue' in answer) return { [name]: answer.inputValue };
  if ('answers' in answer) {
    const texts = answer.answers.map(({ questionId, answer }) => [`${name}_${questionId}`, answer]);
    const all = answer.answers.flatMap(({ answer }) => answer || []).join('; ');
    return { [name]: all, ...Object.fromEntries(texts) };
  }
  const fields = payload.type === 'form' ? payload.spec.fields : [];
  const texts = fields.map((field) => {
    return [`${name}_${field.id}`, fieldText(field, answer.formResult[field.id])];
  });
  return { [name]: 'yes', ...Object.fromEntries(texts) };
}
