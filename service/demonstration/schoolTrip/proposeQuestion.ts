import { SUPPORTED_LOCALES } from '@dovrane/ui/languages/locale.ts';
import type { ProposedRequest } from '../../area/proposedRequest.ts';
import { fileNameOf } from '../../artifacts/fileNames.ts';
import type { Service } from '../../common/service.ts';
import { answerFromFilesSkill } from '../../knowledge/skill.ts';
import { SCHOOL_TRIP } from './words.ts';

/** By the name of the file that answers it, whatever the project is called meanwhile. */
const QUESTIONS = new Map(
  SUPPORTED_LOCALES.map((locale) => {
    const { handbook, proposed } = SCHOOL_TRIP[locale];
    return [`${fileNameOf(handbook.title)}.pdf`, proposed];
  }),
);

/** What can be asked about the class trip, in the language of its files and for as long as they are there. */
export function proposeQuestion(
  { database: { sql } }: Service,
  accountId: string,
  off: ReadonlySet<string>,
): ProposedRequest[] {
  if (off.has(answerFromFilesSkill.id)) return [];
  const row = sql.get`SELECT name, project_id AS project FROM knowledge_bases
    JOIN knowledge_sources ON base_id = knowledge_bases.id
    WHERE account_id = ${accountId} AND status <> 'failed'
      AND name IN (SELECT value FROM json_each(${JSON.stringify([...QUESTIONS.keys()])}))
    ORDER BY knowledge_sources.created_at LIMIT 1`;
  const prompt = QUESTIONS.get(String(row?.['name']));
  return row && prompt ? [{ prompt, project: String(row['project']) }] : [];
}
