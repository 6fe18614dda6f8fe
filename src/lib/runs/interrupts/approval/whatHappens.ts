import { formatLocale } from '@dovrane/ui/dates/formatLocale.ts';
import type { TravellingDocuments } from '#lib/bridge/interrupts/operations.ts';
import type { InterruptPayloadOf } from '#lib/bridge/interrupts/payloads.ts';
import {
  BROWSER_UPLOAD,
  MAIL_DRAFT_DELETE,
  NETWORK_ACCESS,
} from '#lib/bridge/permissions/ruledTools.ts';
import { formatBytes } from '#lib/core/numberTexts.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { filledLines } from '../../sentences/filledLines.ts';
import { readableName } from '../../sentences/readableName.ts';
import { toolLabel } from '../../sentences/toolWords.ts';
import { consequenceOf } from '../consequences/consequence.ts';
import type { Fact } from '../consequences/m365File.ts';
import { isRisk, riskLines, riskTitle } from '../consequences/risk.ts';
import { consequenceSentences, consequenceTitle, type Reader } from '../consequences/sentences.ts';

type Approval = InterruptPayloadOf<'action_approval'>;
type Params = Approval['toolParams'];

/** What a person reads before they let an agent use a tool. */
export interface WhatHappens {
  title: string;
  lines: string[];
  facts: Fact[];
  /** What they must not overlook. */
  emphasis: string[];
}

export function whatHappens(payload: Approval, reader: Reader): WhatHappens {
  const { t } = reader;
  const { toolName, toolParams, attachments } = payload;
  const title = headline(toolName, toolParams, t);
  const { host, files } = toolParams;
  if (toolName === NETWORK_ACCESS && typeof host === 'string') {
    const { secrets } = toolParams;
    const names = Array.isArray(secrets) ? secrets.filter((name) => typeof name === 'string') : [];
    const along = names.length > 0 && t('interrupt.secretsAlong', { names: names.join(', ') });
    const lines = [t('interrupt.networkAccess', { host }), along || []].flat();
    return { title, lines, facts: [], emphasis: [] };
  }
  if (toolName === BROWSER_UPLOAD && typeof host === 'string' && Array.isArray(files)) {
    const names = files.map(nameOf).join(', ');
    const lines = [t('interrupt.browserUpload', { host, files: names })];
    return { title, lines, facts: factsOf(payload, reader), emphasis: [] };
  }
  if (isRisk(attachments)) {
    return {
      title: riskTitle(attachments, t),
      lines: riskLines(attachments, t),
      facts: [],
      emphasis: [t('interrupt.risk.others')],
    };
  }
  const consequence = consequenceOf(attachments);
  if (consequence) {
    return {
      title: consequenceTitle(consequence, reader),
      lines: consequenceSentences(consequence, reader),
      facts: [],
      emphasis: consequence.emphasis.map((one) => t(`interrupt.consequence.emphasis.${one}`)),
    };
  }
  const facts = factsOf(payload, reader);
  if (attachments && 'reason' in attachments) {
    const { reason } = attachments;
    return { title, lines: [], facts, emphasis: [t('interrupt.unreadable', { reason })] };
  }
  const described = descriptionLines(payload);
  const lines = described.length > 0 ? described : [t('interrupt.runsTool')];
  return { title, lines, facts, emphasis: [] };
}

/** "Run command · npm test", "High water (Harbour)": whoever is asked reads who gets to know something. */
export function headline(toolName: string, params: Params, t: Translate): string {
  const owner = toolName.split('__').at(-2);
  const label = toolLabel(toolName, t) + (owner ? ` (${readableName(owner)})` : '');
  const { path, command, url, src, to } = params;
  const target = path ?? command ?? url ?? src ?? recipientsText(to);
  if (typeof target !== 'string' || target === '') return label;
  return `${label} · ${target.length > LONGEST_TARGET ? `…${target.slice(-TARGET_END)}` : target}`;
}

const LONGEST_TARGET = 60;
const TARGET_END = 58;

/** How much travels with a message, and how much may. */
export function travelLine(documents: TravellingDocuments, { t, locale }: Reader): string {
  const { artifacts, countedBytes, maxTotalBytes, sendMaxTotalBytes } = documents;
  const pending = artifacts.filter(({ sizeBytes }) => sizeBytes === null).length;
  const counted = formatBytes(countedBytes, locale);
  const limit = formatBytes(maxTotalBytes, locale);
  const total =
    pending === 0
      ? t('interrupt.travelsTotal', { counted, limit })
      : t('interrupt.travelsTotalPending', { counted, pending, limit });
  if (sendMaxTotalBytes === null) return total;
  const sendLimit = formatBytes(sendMaxTotalBytes, locale);
  return `${total} ${t('interrupt.travelsDraftOnly', { sendLimit })}`;
}

/** What a run adds to its description for other readers; the card shows those records itself. */
const ATTACHMENT_NOTE = /\s*\[attachments?:[^\]]*\]/gi;

function descriptionLines({ actionDescription, attachments }: Approval): string[] {
  const description = attachments
    ? actionDescription.replace(ATTACHMENT_NOTE, '').trimEnd()
    : actionDescription;
  return filledLines(description);
}

function factsOf(payload: Approval, reader: Reader): Fact[] {
  const { toolName, toolParams, trustLevel } = payload;
  const { t } = reader;
  if (toolName === MAIL_DRAFT_DELETE) return removedDraftFacts(payload.draftToRemove, reader);
  const { to, cc, subject } = toolParams;
  if (to !== undefined && typeof subject === 'string') {
    return [
      { term: t('interrupt.draftTo'), detail: recipientsText(to) },
      { term: t('interrupt.draftCc'), detail: recipientsText(cc) },
      { term: t('interrupt.draftSubject'), detail: subject },
    ].filter(({ detail }, at) => at === 0 || detail !== '');
  }
  if (toolName === NETWORK_ACCESS || trustLevel === 'dangerous') return [];
  return KNOWN_PARAMS.flatMap((name) => {
    const value = toolParams[name];
    return typeof value === 'string' && value !== ''
      ? [{ term: t(`interrupt.fact.${name}`), detail: value }]
      : [];
  });
}

const KNOWN_PARAMS = ['path', 'command', 'url', 'to', 'name', 'query'] as const;

function removedDraftFacts(draft: Approval['draftToRemove'], reader: Reader): Fact[] {
  const { t } = reader;
  const term = t('interrupt.draftSubject');
  if (!draft) return [{ term, detail: t('interrupt.draftUnread') }];
  if (draft.missing !== undefined) return [{ term, detail: t('interrupt.draftMissing') }];
  const { subject, date, folder } = draft;
  return [
    ...(subject ? [{ term, detail: subject }] : []),
    ...(date ? [{ term: t('interrupt.draftDate'), detail: dateText(date, reader) }] : []),
    ...(folder ? [{ term: t('interrupt.draftFolder'), detail: folder }] : []),
  ];
}

function dateText(date: string, { locale, zone }: Reader): string {
  const instant = Date.parse(date);
  if (Number.isNaN(instant)) return date;
  const style = { dateStyle: 'medium', timeStyle: 'short', timeZone: zone } as const;
  return new Intl.DateTimeFormat(formatLocale(locale), style).format(instant);
}

function recipientsText(to: unknown): string {
  if (typeof to === 'string') return to;
  return Array.isArray(to) ? to.map((one) => memberText(one, 'address')).join(', ') : '';
}

function nameOf(file: unknown): string {
  return memberText(file, 'name');
}

/** The entry itself where a run lists plain texts. */
function memberText(entry: unknown, member: string): string {
  if (typeof entry === 'string') return entry;
  const value: unknown = typeof entry === 'object' && entry !== null && Reflect.get(entry, member);
  return typeof value === 'string' ? value : '';
}
