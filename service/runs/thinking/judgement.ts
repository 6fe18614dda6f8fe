import type { Judgement } from '../../area/judgesCall.ts';
import type { Tool } from '../../area/tool.ts';
import type { ModelCall } from '../../model/messages.ts';
import { wantsJudge } from '../../settings/agentSettings.ts';
import type { Later, Work } from '../work.ts';
import type { Question } from './leave.ts';

/** Whoever has not judged by then leaves it to the person. */
const LONGEST_JUDGEMENT = 10_000;

/**
 * What is said in the person's place to a call that they would be asked about. First it has to be thought about, where
 * somebody can and the person wants that; what they have a rule about, and about new hosts, they are asked themselves.
 */
export function judgementOf(
  { run, service }: Work,
  { attachments: risk, isWanted, reaches }: Question,
  call: ModelCall,
  tool: Tool,
  args: Record<string, unknown>,
): Judgement | Later {
  if (run.call?.judged) return run.call.judged;
  const judge = service.handedIn.find(({ judgesCall }) => judgesCall)?.judgesCall;
  if (isWanted || reaches || !judge || !service.model || !wantsJudge(service, run.accountId))
    return 'ask';
  const asked = { run, toolName: call.function.name, args, reach: tool.reach(args), risk };
  return async ({ stopped }) => {
    const ends = AbortSignal.any([stopped, AbortSignal.timeout(LONGEST_JUDGEMENT)]);
    const late = new Promise<Judgement>((resolve) => {
      ends.addEventListener('abort', () => resolve('ask'), { once: true });
    });
    const judging = judge(service, asked, ends).catch((failure: unknown): Judgement => {
      console.error('A call could not be judged:', failure);
      return 'ask';
    });
    const judged = await Promise.race([judging, late]);
    return (work) => {
      if (work.run.call) work.run.call.judged = judged;
      return 0;
    };
  };
}
