import { readAnswer, type RuleDecision } from '#lib/bridge/interrupts/answers.ts';
import { fieldText } from '#lib/bridge/interrupts/fieldText.ts';
import { readInterruptPayload, type InterruptPayloadOf } from '#lib/bridge/interrupts/payloads.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';

/** What the person answered, in the words of the button that they pressed, or in their own. */
export function answeredWords(payload: unknown, response: unknown, t: Translate): string[] {
  const asked = readInterruptPayload(payload);
  const given = asked && readAnswer(asked.type, response);
  if (!given) return [];
  const { answer } = given;
  if ('formResult' in answer) {
    return asked.type === 'form' ? formLines(asked, answer.formResult) : [];
  }
  return [t('interrupt.yourAnswer', { answer: shortAnswer(given, t) })];
}

type Given = NonNullable<ReturnType<typeof readAnswer>>;

function shortAnswer({ type, answer }: Given, t: Translate): string {
  if ('answers' in answer) return answer.answers.map((one) => one.answer || '–').join('; ');
  if ('inputValue' in answer) return answer.inputValue;
  if ('selectedOptionId' in answer) return t('common.keep');
  if ('decision' in answer) return `${t(DECISIONS[answer.decision])} · ${answer.rules.join(', ')}`;
  const agreed = 'approved' in answer && answer.approved;
  switch (type) {
    case 'secret_request':
      return t(agreed ? 'common.save' : 'interrupt.secretRequestDecline');
    case 'artifact_link':
      return t(agreed ? 'interrupt.artifactLink.allow' : 'interrupt.artifactLink.deny');
    case 'plan_proposal':
      return t(agreed ? 'interrupt.approve' : 'interrupt.reject');
    case 'input_request':
    case 'form':
      return t('common.cancel');
    default:
      return t(agreed ? 'interrupt.approve' : 'interrupt.deny');
  }
}

const DECISIONS = {
  always: 'interrupt.ruleAlways',
  'always-thread': 'interrupt.ruleAlwaysThread',
  'never-thread': 'interrupt.ruleNeverThread',
  never: 'interrupt.ruleNever',
} as const satisfies Record<RuleDecision, string>;

function formLines(
  { spec }: InterruptPayloadOf<'form'>,
  result: Readonly<Record<string, unknown>>,
) {
  return spec.fields.flatMap((field) => {
    const text = fieldText(field, result[field.id]);
    return text === '' ? [] : [field.label ? `${field.label}: ${text}` : text];
  });
}
