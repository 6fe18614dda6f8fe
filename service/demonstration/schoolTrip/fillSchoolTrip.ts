import { resolveLocale, type Locale } from '@dovrane/ui/languages/locale.ts';
import { fileNameOf } from '../../artifacts/fileNames.ts';
import type { Account } from '../../common/accounts.ts';
import type { Service } from '../../common/service.ts';
import { wordFile } from '../../documents/wordFile.ts';
import { ensureBase } from '../../knowledge/bases.ts';
import { addSource } from '../../knowledge/uploads.ts';
import { newProject, projects } from '../../projects/projects.ts';
import { handbookPdf } from './handbookPdf.ts';
import { SCHOOL_TRIP } from './words.ts';

/** A project with three files, in the language of the account: its agent can be asked about them at once. */
export function fillSchoolTrip(service: Service, { id: accountId, ...account }: Account): void {
  const locale = resolveLocale(account.locale);
  const { name, description, customInstructions } = SCHOOL_TRIP[locale];
  const members = newProject({ name, description, customInstructions });
  const project = projects.create(service, accountId, members);
  const baseId = ensureBase(service, accountId, project.id);
  for (const file of schoolTripFiles(locale)) addSource(service, baseId, file);
}

export function schoolTripFiles(locale: Locale) {
  const { handbook, letter, notes } = SCHOOL_TRIP[locale];
  const file = (title: string, ending: string, mimeType: string, bytes: Uint8Array) => ({
    name: `${fileNameOf(title)}.${ending}`,
    mimeType,
    bytes,
  });
  const note = Buffer.from(`# ${notes.title}\n\n${notes.text}\n`);
  return [
    file(notes.title, 'md', 'text/markdown', note),
    file(letter.title, 'docx', WORD, wordFile({ ...letter, locale })),
    file(handbook.title, 'pdf', 'application/pdf', handbookPdf(handbook)),
  ];
}

const WORD = 'application/vnd.openxmlformats-officedocument.wordprocessingml.document';
