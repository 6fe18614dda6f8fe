import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import type { Context } from 'hono';
import { readContent } from '../common/contents.ts';
import { problem, refuse } from '../common/refusal.ts';
import { savedAs } from '../common/sendContent.ts';
import type { Env, Service } from '../common/service.ts';
import { sendZip } from '../common/zipFile.ts';
import { filesOfArtifact, type Artifact } from './artifacts.ts';
import { fileNameOf } from './fileNames.ts';

interface Asked {
  /** The usual one of the kind when nobody names one. */
  format: string | undefined;
  version: number | undefined;
}

/** Answers an artefact as a file that its area writes; undefined when there is none for this format. */
export function findExport(service: Service, { kind }: Artifact, { format }: Asked) {
  const all = service.handedIn.flatMap(({ exports = [] }) => exports);
  return all.find((one) => one.kind === kind && (format ? one.format === format : one.isUsual));
}

export async function sendExport(
  c: Context<Env>,
  service: Service,
  artifact: Artifact,
  asked: Asked,
): Promise<Response> {
  const found = findExport(service, artifact, asked);
  if (!found) {
    return problem(c, refuse(400, 'Nothing here writes this format.', { reason: 'no_export' }));
  }
  const files = filesOfArtifact(service, artifact.id, asked.version);
  const { id, title } = artifact;
  const spoken = c.req.header('Accept-Language')?.split(/[,;]/, 1)[0];
  const locale = resolveLocale(c.get('account').locale, spoken);
  const written = await found.write(files, ({ sha256 }) => readContent(service, sha256), {
    id,
    title,
    locale,
    client: service.client,
  });
  if (!written) return problem(c, unreadable('It cannot be read.'));
  if ('ok' in written) return problem(c, written);
  const { ending = found.format } = found;
  const fileName = `${fileNameOf(title)}.${ending}`;
  if (!(written instanceof Uint8Array)) {
    return sendZip(c, service, fileName, written, artifact.updatedAt);
  }
  c.header('Content-Type', found.type);
  c.header('Content-Disposition', savedAs(fileName));
  return c.body(new Uint8Array(written));
}

export const unreadable = (detail: string) =>
  refuse(409, detail, { reason: 'artifact_content_unreadable' });
