import { threadArtifactHref } from '#lib/core/routes/threads.ts';
import type { Made } from '../area/tool.ts';
import { handOverFile } from '../artifacts/handedFiles.ts';
import type { Service } from '../common/service.ts';
import type { Run } from './runs.ts';

/** The link with which a step hands a file to the person, as the artefact that it is from then on. */
export function handOver(service: Service, run: Run, path: string) {
  const made = handOverFile(service, run, path);
  return made && linkTo(run, { ...made, title: path });
}

export function linkTo({ threadId }: Run, { artifactId, kind, title }: Made) {
  return { kind, title, href: threadArtifactHref(threadId, artifactId), state: 'ready' };
}
