import type { Step, Text, Values, Words } from '../../../area/scenario.ts';

/** The present instant, as a member of an event. */
export const now = (at: number) => at;

type Tell = Extract<Step, { does: 'tell' }>;

export function tell(event: Tell['event'], payload: Values = {}, words?: Text): Tell {
  return { does: 'tell', event, payload, ...(words !== undefined && { words }) };
}

interface StagedCall {
  /** Tells it from the other calls of the scenario. */
  id: string;
  tool: string;
  title: Text;
  args: Values;
  /** What the event of its end says. */
  result?: Values;
  /** Why it failed. */
  failed?: string;
  /** What happens while it is under way. */
  meanwhile?: readonly Tell[];
}

/** Shows a call whose outcome stands here, for what no agent of this service can do. */
export function stagedCall(call: StagedCall): Step[] {
  const { id, tool: toolName, title, args: toolArgs, result = {}, failed, meanwhile = [] } = call;
  const about = { stepId: `{{run}}-${id}`, toolName };
  const [event, status] =
    failed === undefined
      ? (['tool.call_completed', 'done'] as const)
      : (['tool.call_failed', 'failed'] as const);
  const outcome = { ...about, ...result, ...(failed !== undefined && { output: failed }) };
  const begins = { ...about, status: 'running', title, toolArgs, startedAt: now };
  return [
    { ...tell('step.update', begins, title), takes: 1_200 },
    ...meanwhile,
    tell(event, outcome, title),
    tell('step.update', { ...about, status, title, completedAt: now }, title),
  ];
}

/** The answer with which a scenario of this folder ends. */
export const CLOSING: Words = {
  en: 'That was “{{title}}”. Nothing outside this conversation has changed.',
  fr: 'C’était « {{title}} ». Rien n’a changé en dehors de cette conversation.',
  de: 'Das war «{{title}}». Ausserhalb dieser Unterhaltung hat sich nichts geändert.',
  it: 'Questo era «{{title}}». Fuori da questa conversazione non è cambiato nulla.',
  es: 'Esto era «{{title}}». Fuera de esta conversación no ha cambiado nada.',
  pt: 'Isto foi «{{title}}». Fora desta conversa nada mudou.',
};
