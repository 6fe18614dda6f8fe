import { resolveLocale, type Locale } from '@dovrane/ui/languages/locale.ts';
import type { Context } from 'hono';
import { readContent } from '../common/contents.ts';
import { problem, refuse, type Refusal } from '../common/refusal.ts';
import { savedAs } from '../common/sendContent.ts';
import type { Env, Service } from '../common/service.ts';
import { sendZip, type ZippedFile } from '../common/zipFile.ts';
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
  const spoken = c.req.header('Accept-Language')?.split(/[,;]/, 1)[0];
  const locale = resolveLocale(c.get('account').locale, spoken);
  const written = await writeExport(service, artifact, asked, locale);
  if ('ok' in written) return problem(c, written);
  const { name, type, content } = written;
  if (!(content instanceof Uint8Array)) {
    return sendZip(c, service, name, content, artifact.updatedAt);
  }
  c.header('Content-Type', type);
  c.header('Content-Disposition', savedAs(name));
  return c.body(new Uint8Array(content));
}

interface WrittenExport {
  /** Of the file. */
  name: string;
  type: string;
  /** Several files leave as one zip file. */
  content: Uint8Array | readonly ZippedFile[];
}

export async function writeExport(
  service: Service,
  artifact: Artifact,
  asked: Asked,
  locale: Locale,
): Promise<WrittenExport | Refusal> {
  const found = findExport(service, artifact, asked);
  if (!found) return refuse(400, 'Nothing here writes this format.', { reason: 'no_export' });
  const { id, title } = artifact;
  const files = filesOfArtifact(service, id, asked.version);
  const content = await found.write(files, ({ sha256 }) => readContent(service, sha256), {
    id,
    title,
    locale,
    client: service.client,
  });
  if (!content) return unreadable('It cannot be read.');
  if ('ok' in content) return content;
  const { ending = found.format, type } = found;
  return { name: `${fileNameOf(title)}.${ending}`, type, content };
}

export const unreadable = (detail: string) =>
  refuse(409, detail, { reason: 'artifact_content_unreadable' });
