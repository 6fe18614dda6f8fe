import { letFollow } from '../../area/letFollow.ts';
import type { ActingCall, ToldEvent } from '../../area/tool.ts';
import type { Artifact } from '../artifacts.ts';
import type { ArtifactAuthor } from '../versions.ts';
import { storeText } from './openText.ts';
import { sectionsOf } from './sections.ts';

interface Written {
  /** Everything was written. */
  whole: boolean;
  sections: number;
}

/** About as long as people take to see that something new begins. */
const PAUSE_MS = 900;

/**
 * Writes a text at the end of a document, section by section. Each is stored as it is written, so that whoever stops
 * the agent keeps what stands there.
 */
export async function writeSections(
  { service, stepId, run, stopped, keep }: ActingCall,
  artifact: Artifact,
  { before, text }: { before: string; text: string },
): Promise<Written> {
  const author: ArtifactAuthor = { kind: 'agent', threadId: run.threadId, runId: run.id };
  // A restarted service finds what it has written already.
  const sections = sectionsOf(text).filter((one) => !before.includes(one.text.trim()));
  // Whoever reads along sees what stood there above what comes.
  const first = before === '' ? 0 : 1;
  const about = { stepId, artifactId: artifact.id, pageCount: first + sections.length };
  let written = before.trim();
  for (const [index, { heading, text: part }] of sections.entries()) {
    if (index > 0) await letFollow({ service, stopped }, PAUSE_MS);
    const next = `${written}\n\n${part.trim()}`.trim();
    const tell = () => {
      storeText(service, artifact, `${next}\n`, author);
      const unit = { kind: 'heading', index, count: sections.length, title: heading };
      const page = pageOf({ ...about, index: first + index, unit }, part);
      return index < first ? [pageOf({ ...about, index }, before), page] : [page];
    };
    if (stopped.aborted || !keep(tell)) return { whole: false, sections: index };
    written = next;
  }
  return { whole: true, sections: sections.length };
}

function pageOf(about: object, markdown: string): ToldEvent {
  const preview = { kind: 'text', markdown, width: 210, height: 297 };
  return { type: 'artifact.writing.page', payload: { ...about, preview } };
}
