import { resolveLocale, type Locale } from '@dovrane/ui/languages/locale.ts';
import { randomBytes } from 'node:crypto';
import * as v from 'valibot';
import { actRoutes, librarySelectionSchema } from '#lib/library/channels.ts';
import type { HandedIn } from '../../area/area.ts';
import { MEGABYTE } from '../../common/body.ts';
import { iso } from '../../common/clock.ts';
import { answerChannels, endpoint, reply } from '../../common/endpoints.ts';
import { notFound, problem, refuse } from '../../common/refusal.ts';
import { archivedFiles, type ArchivedFile } from './archivedFiles.ts';
import { sendZip } from '../../common/zipFile.ts';

const MOST_FILES = 10_000;
const MOST_BYTES = 2 * 1024 * MEGABYTE;
const OPEN_MS = 60 * 60_000;

interface Archive {
  accountId: string;
  fileName: string;
  files: readonly ArchivedFile[];
  expiresAt: number;
}

const NAMES: Readonly<Record<Locale, string>> = {
  fr: 'Bibliothèque',
  en: 'Library',
  de: 'Bibliothek',
  es: 'Biblioteca',
  it: 'Biblioteca',
  pt: 'Biblioteca',
};

/** The name of the folder that holds all of them. */
function onlyFolderOf(files: readonly ArchivedFile[]): string | undefined {
  const [folder, ...others] = new Set(files.map(({ name }) => /^[^/]+(?=\/)/.exec(name)?.[0]));
  return others.length === 0 ? folder : undefined;
}

const { 'library:archiveSelection': archiveSelection } = actRoutes;

/** Many things as one file. What it holds is settled when it is asked for, and read while it is downloaded. */
export function openArchives(): HandedIn {
  /** By the last part of their addresses, which nobody can guess. */
  const archives = new Map<string, Archive>();

  const channels = answerChannels(
    { 'library:archiveSelection': archiveSelection },
    {
      'library:archiveSelection': endpoint({
        limit: 4 * MEGABYTE,
        body: v.object({ select: librarySelectionSchema, locale: v.string() }),
        handle({ service, account, body: { select, locale } }) {
          const now = service.clock.now();
          for (const [code, { expiresAt }] of archives) if (expiresAt <= now) archives.delete(code);
          const { size, files } = archivedFiles(
            service,
            account.id,
            select,
            (size) => size.files <= MOST_FILES && size.bytes <= MOST_BYTES,
          );
          if (size.files === 0) {
            return refuse(400, 'There is no file among them.', { reason: 'archive_empty' });
          }
          if (files.length === 0) {
            const more = { reason: 'archive_too_large', files: size.files, maxFiles: MOST_FILES };
            return refuse(400, 'That is more than one archive holds.', more);
          }
          const code = randomBytes(32).toString('base64url');
          const expiresAt = now + OPEN_MS;
          const fileName = `${onlyFolderOf(files) ?? NAMES[resolveLocale(locale)]}.zip`;
          archives.set(code, { accountId: account.id, fileName, files, expiresAt });
          return reply({
            href: `/v1/library/downloads/${code}`,
            expiresAt: iso(expiresAt),
            files: files.length,
            waiting: false,
          });
        },
      }),
    },
  );

  return {
    channels,
    routes(app, service) {
      app.get('/v1/library/downloads/:code', (c) => {
        const archive = archives.get(c.req.param('code'));
        const isOpen = archive && archive.expiresAt > service.clock.now();
        if (!isOpen || archive.accountId !== c.get('account').id)
          return problem(c, notFound('archive'));
        const { fileName, files } = archive;
        return sendZip(c, service, fileName, files);
      });
    },
  };
}
