import type { Locale } from '@dovrane/ui/languages/locale.ts';
import type { Report } from '../area/scenario.ts';
import { writeFile } from '../threads/threadFiles.ts';
import type { Work } from './work.ts';
import { pagesReadBy } from './runLog.ts';
import { handOver } from './handOver.ts';
import { nextStep, PACE, stepIdOf, tellStep } from './steps.ts';
import { textOf } from './texts.ts';
import { webPageAt } from './tools/webPages.ts';

/** A piece of a report ends with a sentence, and is at least so long. */
const PIECE = 60;

/** Writes the next piece of a report; after the last one its file is there and the step is done. */
export function writeReport(work: Work, report: Report): number {
  const { run, log, service } = work;
  const nodeId = stepIdOf(run);
  const skillId = 'report';
  if (run.report === null) {
    run.stepSince = service.clock.now();
    run.report = { section: 0, written: 0, words: 0 };
    tellStep(work, 'running', { skillId, title: textOf(service, run, report.title) });
    log.event(run, 'skill.phase', { phase: 'drafting' });
    return PACE.event;
  }
  const section = report.sections[run.report.section];
  if (!section) {
    finishReport(work, report, false);
    nextStep(run);
    return PACE.between;
  }
  const { section: index, written } = run.report;
  const text = textOf(service, run, section.text);
  if (written === 0) {
    const title = textOf(service, run, section.title);
    log.event(run, 'report.section_started', { nodeId, skillId, index, title });
  }
  const end = text.indexOf('. ', written + PIECE) + 1 || text.length;
  const piece = text.slice(written, end);
  run.report.words += countWords(piece);
  run.report.written = end;
  const { words } = run.report;
  log.event(run, 'report.text_appended', { nodeId, index, text: piece, words });
  for (const mark of marksIn(piece)) {
    const url = report.sources[mark - 1];
    log.event(run, 'report.source_cited', { nodeId, index, url, mark: String(mark) });
  }
  if (end === text.length) {
    log.event(run, 'report.checkpoint', { nodeId, index, words });
    run.report.section += 1;
    run.report.written = 0;
  }
  return PACE.between;
}

/** Ends a report: what there is of it becomes a file, also when the person stopped it. */
export function finishReport(work: Work, report: Report, stoppedByPerson: boolean): void {
  const { run, log, service } = work;
  if (run.report === null) return;
  const { section, written, words } = run.report;
  const texts = report.sections.flatMap(({ title, text }, index) => {
    const whole = textOf(service, run, text);
    const there = index < section ? whole : index === section ? whole.slice(0, written) : '';
    return there === '' ? [] : [`## ${textOf(service, run, title)}\n\n${there.trim()}`];
  });
  const cited = [...new Set(texts.flatMap(marksIn))].toSorted((one, other) => one - other);
  const sources = cited.flatMap((n) => {
    const url = report.sources[n - 1] ?? '';
    const title = webPageAt(url)?.title[run.locale] ?? url;
    return url === '' ? [] : [{ n, url, title }];
  });
  const list = sources.map(({ n, url, title }) => `${n}. [${title}](${url})`).join('\n');
  const head = `# ${textOf(service, run, report.title)}`;
  const tail = list === '' ? [] : [`## ${SOURCES[run.locale]}\n\n${list}`];
  const path = textOf(service, run, report.path);
  const content = `${[head, ...texts, ...tail].join('\n\n')}\n`;
  writeFile(service, run, path, content, { isPerson: false, runId: run.id });

  const read = pagesReadBy(service, run.id);
  log.event(run, 'report.finished', {
    nodeId: stepIdOf(run),
    stoppedByPerson,
    words,
    sourcesCited: sources.length,
    pagesRead: read.completed.length,
    pagesUnread: read.failed.length,
    domains: new Set(read.completed.map((url) => new URL(url).host)).size,
    ms: service.clock.now() - (run.startedAt ?? run.createdAt),
    path,
    sources,
  });
  const title = textOf(service, run, report.title);
  tellStep(work, 'done', { skillId: 'report', title, chip: handOver(service, run, path) });
  run.report = null;
}

const SOURCES: Record<Locale, string> = {
  en: 'Sources',
  fr: 'Sources',
  de: 'Quellen',
  it: 'Fonti',
  es: 'Fuentes',
  pt: 'Fontes',
};

function marksIn(text: string): number[] {
  return Array.from(text.matchAll(/\[(\d+)\]/g), ([, mark]) => Number(mark));
}

function countWords(text: string): number {
  return text.match(/\S+/g)?.length ?? 0;
}
