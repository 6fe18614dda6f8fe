import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import {
  eventTimeOf,
  given,
  isRecord,
  listAt,
  numberAt,
  payloadOf,
  textAt,
  type Payload,
} from '#lib/bridge/runEvents/payload.ts';
import { stepStateOf } from '#lib/bridge/runEvents/steps.ts';
import { toolFactsOf } from '#lib/bridge/runEvents/toolFacts.ts';
import type { FeedRow, OpRow } from '../feedRow.ts';
import type { EventReaders, Kind, ReadEvent } from './kind.ts';
import type { OpCard, OpCardBuilder, ToolResult } from './opCard.ts';

/** A kind whose rows are calls of certain tools, each drawn as a card of its own. */
export interface CallKind<Row extends OpRow = OpRow> extends Kind<Row> {
  /** The card of a call that begins; null for the call of another kind's tool. */
  cardOf(
    toolName: string,
    argsJson: string,
    id: string,
    timestamp: number,
    runId?: string,
  ): Row | null;
  /** The card with what came of the call. */
  settled(card: Row, answer: Answer): Row;
  /** The card of a call that was refused or skipped: it did nothing, and that is no failure. */
  notRun(card: Row, why: string | undefined): Row;
}

/** What a tool answered. */
export interface Answer extends Omit<ToolResult, 'status' | 'notRun'> {
  output: string;
  failed: boolean;
  /** Says why the agent will try again what failed with a file; undefined when it won't. */
  pendingHint?: PendingHint | undefined;
}

export type PendingHint = (action: string, output: string) => string | undefined;

interface OwnOfKind<Row extends OpRow> extends Pick<CallKind<Row>, 'cardOf' | 'standing'> {
  /** What the card takes from the tool's answer, beside its status. */
  answered(card: Row, answer: Answer): Partial<Row>;
  /** What the card says of a call that was not run: an error's message by itself. */
  saysNotRun?(why: string): Partial<Row>;
  /** What becomes of the card when its run ends before the tool has answered: "trace" by itself. */
  brokenOff?(card: Row): Partial<Row>;
}

/** A kind for a tool: what all calls share, and what this one has to say itself. */
export function callKind<Row extends OpRow>(own: OwnOfKind<Row>): CallKind<Row> {
  return {
    look: 'line',
    key: ({ toolCallId, id }) => `op:${toolCallId ?? id}`,
    isRunning: ({ status }) => status === 'action',
    atRunEnd(row) {
      if (row.status !== 'action') return row;
      const live = row.live && { live: false };
      return { ...row, status: 'trace', ...live, ...own.brokenOff?.(row) };
    },
    standing: own.standing,
    events: CALL_EVENTS,
    cardOf: own.cardOf,
    settled: (card, answer) => ({
      ...card,
      status: answer.failed ? 'error' : 'result',
      ...own.answered(card, answer),
    }),
    notRun: (card, why) => ({
      ...card,
      status: 'trace',
      notRun: true,
      ...(why !== undefined && (own.saysNotRun?.(why) ?? { errorMessage: why })),
    }),
  };
}

/** The row is a call of a tool with a card of its own: no other row has a status. */
export function isOpRow(row: FeedRow): row is OpRow {
  return 'status' in row;
}

const endCall: ReadEvent = (feed, event, { cards }) => {
  const call = feed.get(`op:${textAt(payloadOf(event), 'stepId')}`);
  if (call && isOpRow(call)) feed.upsert(settledOpRow(call, event, cards));
};

/** All kinds of calls share these. */
const CALL_EVENTS: EventReaders = {
  'step.update'(feed, event, { cards }) {
    const payload = payloadOf(event);
    const known = feed.get(`op:${textAt(payload, 'stepId')}`);
    const call = known ?? opRowOf(event, cards);
    if (!call || !isOpRow(call)) return;
    // What came of a call is told before its step ends; one without a word on it ends with the step.
    const ends = call.status === 'action' && stepStateOf(textAt(payload, 'status')) !== 'running';
    if (ends) feed.upsert(settledOpRow(call, event, cards));
    else if (!known) feed.upsert(call);
  },
  'tool.call_completed': endCall,
  'tool.call_failed': endCall,
  'tool.call_undone'(feed, event) {
    const { stepId, path } = payloadOf(event);
    const call = feed.get(`op:${String(stepId)}`);
    if (call && isOpRow(call) && typeof path === 'string') {
      feed.upsert({ ...call, broughtBackTo: path });
    }
  },
};

function opRowOf(event: RunEvent, cards: OpCardBuilder): OpRow | undefined {
  const payload = payloadOf(event);
  const stepId = textAt(payload, 'stepId');
  const tool = textAt(payload, 'toolName');
  const { toolArgs } = payload;
  if (!isRecord(toolArgs) || stepId === undefined || tool === undefined) return undefined;
  const timestamp = numberAt(payload, 'startedAt') ?? eventTimeOf(event) ?? Date.now();
  const card = cards.opCardOf(tool, JSON.stringify(toolArgs), stepId, timestamp, event.runId);
  if (!card) return undefined;
  const live = stepStateOf(textAt(payload, 'status')) === 'running';
  return { ...card, runId: event.runId ?? null, tool, live };
}

/** The card of a call with what came of it: an event of the call, or of its step. */
function settledOpRow(row: OpRow, event: RunEvent, cards: OpCardBuilder): OpRow {
  const payload = payloadOf(event);
  const state = stepStateOf(textAt(payload, 'status'));
  const failed = event.eventType === 'tool.call_failed' || state === 'failed';
  const output = textAt(payload, 'output') ?? (failed ? event.text : undefined) ?? '';
  const notRun = state === 'notRun' ? (textAt(payload, 'reason') ?? true) : undefined;
  const card: OpCard = cards.settleOpCard(row, output, {
    ...resultOf(payload, failed),
    ...given({ notRun }),
  });
  return { ...row, ...card, live: false, ...given({ completedAt: eventTimeOf(event) }) };
}

function resultOf(payload: Payload, failed: boolean): ToolResult {
  const [first, last] = listAt(payload, 'range');
  const isRange = typeof first === 'number' && typeof last === 'number';
  return given({
    status: failed ? 'failed' : undefined,
    facts: toolFactsOf(payload['facts']),
    range: isRange ? ([first, last] as const) : undefined,
    editHunks: listAt(payload, 'editHunks').filter(isRecord),
    gitDiff: textAt(payload, 'gitDiff'),
    toolPath: textAt(payload, 'toolPath'),
    answers: payload['answers'],
  });
}
