import { fillTemplate, type TextParams } from '@dovrane/ui/languages/template.ts';
import type { Text, Value, Values, Words } from '../area/scenario.ts';
import type { Service } from '../common/service.ts';
import { findFile, listFiles } from '../threads/threadFiles.ts';
import { listedRequests } from './proposedRequests.ts';
import { capitalised, readRequest } from './request.ts';
import { helpersOfRun, type Run } from './runs.ts';

/**
 * What fills the placeholders of a scenario's texts: what the person asked for (`{{topic}}`,
 * `{{heading}}`, `{{subject}}`, `{{title}}` for the subject with a capital, `{{file}}` for it as a
 * file name, `{{html}}` for the title in a web page, `{{address}}`), `{{files}}` for a list of the
 * thread's files, `{{reports}}` for one of what its helpers have reported, `{{report}}` for the path of a
 * helper's own, `{{requests}}` for what people can ask for, `{{run}}` and `{{thread}}` for the ids, and
 * every answer and output that was kept.
 */
export function fillersOf(service: Service, run: Run): TextParams {
  const { locale, answers } = run;
  const { topic, heading, subject, address = '' } = readRequest(run.subject, locale);
  const title = capitalised(subject, locale);
  const files = listFiles(service, run).map(({ path }) => `- \`${path}\``);
  const reports = helpersOfRun(service, run.id).flatMap(({ name, helper: { reportPath } }) =>
    findFile(service, run, reportPath) ? `- ${name}: \`${reportPath}\`` : [],
  );
  return {
    topic,
    heading,
    subject,
    title,
    address,
    file: fileNameOf(subject),
    html: htmlText(title),
    files: files.join('\n'),
    reports: reports.join('\n'),
    report: run.helper?.reportPath ?? '',
    requests: listedRequests(service, run.accountId, locale),
    run: run.id,
    thread: run.threadId,
    ...answers,
  };
}

/** A text as it stands in a web page. */
export function htmlText(text: string): string {
  return text.replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`);
}

export function textOf(service: Service, run: Run, text: Text): string {
  const words = typeof text === 'string' ? text : text[run.locale];
  return fillTemplate(words, run.locale, fillersOf(service, run));
}

/** The members of a call or an event, with their texts in the person's language. */
export function valuesOf(service: Service, run: Run, values: Values): Record<string, unknown> {
  const fillers = fillersOf(service, run);
  const at = service.clock.now();
  const read = (value: Value): unknown => {
    if (typeof value === 'function') return value(at);
    if (typeof value === 'string') return fillTemplate(value, run.locale, fillers);
    if (Array.isArray(value)) return value.map(read);
    if (typeof value !== 'object' || value === null) return value;
    return isWords(value) ? read(value[run.locale]) : readAll(value);
  };
  const readAll = (members: object) =>
    Object.fromEntries(Object.entries(members).map(([name, value]) => [name, read(value)]));
  return readAll(values);
}

function isWords(value: object): value is Words {
  return 'fr' in value && 'en' in value;
}

const LONGEST_NAME = 40;

/** "La photosynthèse" gives "la-photosynthese": a name that can be typed anywhere. */
export function fileNameOf(title: string): string {
  const plain = title.normalize('NFKD').replace(/\p{M}/gu, '').replaceAll('ß', 'ss').toLowerCase();
  const words = plain.match(/[a-z\d]+/g) ?? [];
  const name = words.reduce(
    (name, word) => (name.length + word.length < LONGEST_NAME ? `${name}-${word}` : name),
    '',
  );
  return name.slice(1) || 'notes';
}
