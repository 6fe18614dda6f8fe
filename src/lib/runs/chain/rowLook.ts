import type { IconDefinition } from '@dovrane/ui/icons/definition.ts';
import * as icons from '@dovrane/ui/icons/roles.ts';
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import {
  isRecord,
  numberAt,
  payloadOf,
  textAt,
  type Payload,
} from '#lib/bridge/runEvents/payload.ts';
import { placeFailure } from '../runFailure.ts';
import { stepStateOf } from '#lib/bridge/runEvents/steps.ts';
import { stepStatusLabel } from '../sentences/chainWords.ts';
import { toolFactsOf } from '#lib/bridge/runEvents/toolFacts.ts';
import type { MemoryFold } from '../sentences/compactionFact.ts';
import type { StopAttribution } from '../sentences/runEndings.ts';
import { toolErrorNote, toolFactsNote } from '../sentences/toolNotes.ts';
import { chainRowText, cut, isThought, LONGEST_TEXT, wordsOf } from './chainRowText.ts';
import type { ChainRow } from './chainRows.ts';
import type { ChainWording } from './chainWording.ts';
import { LONGEST_REASON, rowDetail, type RowDetail } from './rowDetail.ts';
import { pathRefOf, sourceOf, type PathRef, type Source } from './rowLinks.ts';
import { splitAroundPath } from './splitAroundPath.ts';
import { runChainToolIcon } from './toolClass.ts';

/** A row of the chain as it is drawn. */
export interface RowLook {
  icon: IconDefinition;
  text: string;
  tone: 'default' | 'danger';
  category: string;
  fold: MemoryFold | undefined;
  progressNote: string | undefined;
  settledNote: string | undefined;
  pathRef: PathRef | undefined;
  source: Source | undefined;
  /** What the row shows when it is unfolded. */
  detail: RowDetail | undefined;
}

export function rowLook(
  { event, fields }: ChainRow,
  wording: ChainWording,
  stoppedBy?: StopAttribution,
): RowLook {
  const said = chainRowText(event, fields, wording, stoppedBy);
  const words = wordsOf(event, fields);
  const pathRef = pathRefOf(event, fields, said);
  const purpose = WITH_PURPOSE.test(event.eventType) ? unsaid(words, said) : undefined;
  const reason = fields.reason && cut(fields.reason, LONGEST_REASON);
  const state = unsaidState(event, fields.status, said, wording.t);
  const failed = hasFailed(event, fields.status);
  return {
    icon: iconOf(event, fields, words),
    text: pathRef && !splitAroundPath(said, pathRef) ? `${said} · ${shortPath(pathRef)}` : said,
    tone: failed ? 'danger' : 'default',
    category: event.category ?? 'info',
    fold: foldOf(payloadOf(event)),
    progressNote: reason ?? joined(purpose, state),
    settledNote: joined(purpose, reason, resultOf(event, failed, wording) ?? state),
    pathRef,
    source: pathRef ? undefined : sourceOf(event),
    detail: rowDetail(event, fields, wording.t),
  };
}

const CATEGORY_ICONS = new Map<string, IconDefinition>([
  ['intent', icons.goal],
  ['lifecycle', icons.goal],
  ['plan', icons.program],
  ['action', icons.automation],
  ['result', icons.done],
  ['trace', icons.activity],
  ['info', icons.info],
  ['error', icons.failed],
  ['memory', icons.memory],
]);

function iconOf(event: RunEvent, { toolName, skillId }: ChainRow['fields'], words: string) {
  if (isThought(event)) return icons.thinking;
  const category = CATEGORY_ICONS.get(event.category ?? 'info') ?? icons.info;
  return runChainToolIcon(toolName ?? skillId, words) ?? category;
}

function hasFailed(event: RunEvent, status: string | undefined): boolean {
  if (event.eventType === 'step.update') return stepStateOf(status) === 'failed';
  return event.category === 'error' && placeFailure(payloadOf(event)) !== 'recovered';
}

function foldOf({ fold }: Payload): MemoryFold | undefined {
  if (!isRecord(fold)) return undefined;
  const [before, after] = [numberAt(fold, 'before'), numberAt(fold, 'after')];
  return before === undefined || after === undefined ? undefined : { before, after };
}

/** Their own words say more than what they are. */
const WITH_PURPOSE = /^(?:step|tool|interrupt|exception|effect)\./;

/** The words of an event, where the row only says what it is. */
function unsaid(words: string, said: string): string | undefined {
  const text = cut(words, LONGEST_TEXT);
  return text === '' || said.includes(text) ? undefined : text;
}

function unsaidState(
  { eventType }: RunEvent,
  status: string | undefined,
  said: string,
  t: Translate,
): string | undefined {
  if (eventType !== 'step.update' || !status || stepStateOf(status) === 'done') return undefined;
  const label = stepStatusLabel(status, t);
  return said.includes(label) ? undefined : label;
}

/** What came of a call. */
function resultOf(event: RunEvent, failed: boolean, { locale }: ChainWording): string | undefined {
  const payload = payloadOf(event);
  const toolName = textAt(payload, 'toolName');
  if (event.eventType !== 'step.update' || toolName === undefined) return undefined;
  if (failed) return toolErrorNote(textAt(payload, 'output'));
  return toolFactsNote(toolName, toolFactsOf(payload['facts']), locale) || undefined;
}

function joined(...parts: (string | undefined)[]): string | undefined {
  return parts.filter(Boolean).join(' · ') || undefined;
}

function shortPath({ path }: PathRef): string {
  return path.replace(/^\/workspace\//, '');
}
