import { readInterruptPayload } from '#lib/bridge/interrupts/payloads.ts';

/** What a person who agrees to everything answers to a question of a run. */
export function agreeTo(payload: unknown): Record<string, unknown> {
  const read = readInterruptPayload(payload);
  switch (read?.type) {
    case 'input_request':
      return { inputValue: 'A talk' };
    case 'clarification':
      return { answers: read.questions.map(({ id }) => ({ questionId: id, answer: 'A talk' })) };
    case 'form':
      return { formResult: { title: 'A talk' } };
    case undefined:
      throw new Error(`No such question: ${JSON.stringify(payload)}`);
    default:
      return { approved: true };
  }
}
