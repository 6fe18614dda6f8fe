import { given, isRecord, recordIn, textAt } from '#lib/bridge/runEvents/payload.ts';
import type { StepState } from '../../sentences/toolWords.ts';
import { callKind, type CallKind } from '../call.ts';
import type { RowOf } from '../../feedRow.ts';
import type { CardBase } from '../opCard.ts';
import { pageActionSaid, type PageActionSaid } from './pageAction.ts';

/** Something done on a page of the agent's browser. */
export interface PageOpCard extends CardBase {
  kind: 'pageop';
  verbState: StepState;
  said: PageActionSaid;
  /** Where the browser stands afterwards. */
  page?: OpPage;
}

export interface OpPage {
  url: string;
  title?: string;
}

const call = callKind<RowOf<'pageop'>>({
  cardOf(toolName, argsJson, id, timestamp) {
    const args = toolName === 'browser' ? recordIn(argsJson) : undefined;
    if (!args) return null;
    return {
      kind: 'pageop',
      id,
      timestamp,
      status: 'action',
      verbState: 'running',
      said: pageActionSaid(args),
    };
  },
  answered: (_, { output, failed }) =>
    failed
      ? { verbState: 'error', ...given({ errorMessage: output || undefined }) }
      : { verbState: 'done', ...given({ page: pageIn(output) }) },
  brokenOff: () => ({ status: 'error', verbState: 'error' }),
  standing: () => 'page',
});

export const pageKind: CallKind<RowOf<'pageop'>> = {
  ...call,
  notRun: (card, why) => ({ ...call.notRun(card, why), verbState: 'error' }),
};

function pageIn(output: string): OpPage | undefined {
  const answer = recordIn(output) ?? {};
  const { page } = answer;
  const told = isRecord(page) ? page : answer;
  const url = textAt(told, 'url');
  return url === undefined ? undefined : { url, ...given({ title: textAt(told, 'title') }) };
}
