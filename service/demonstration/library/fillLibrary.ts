import { newWorkbook } from '@dovrane/engines/sheets/newWorkbook.ts';
import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import { SAMPLE_MEDIA } from '#lib/bridge/wire/sampleMedia.ts';
import { filesOfArtifact, findArtifact, makeArtifact } from '../../artifacts/artifacts.ts';
import { fileNameOf } from '../../artifacts/fileNames.ts';
import { makeFolder } from '../../artifacts/folders.ts';
import type { Account } from '../../common/accounts.ts';
import { keepContent } from '../../common/contents.ts';
import type { Service } from '../../common/service.ts';
import { wordFile } from '../../documents/wordFile.ts';
import { cardsPage } from './cardsPage.ts';
import { checklistPdf } from './checklistPdf.ts';
import { poster } from './poster.ts';
import { foreignPhrases, LIBRARY_WORDS, type LibraryWords } from './words.ts';

/** Three folders with ten files of many kinds, in the language of the account; with more of them where that is asked. */
export function fillLibrary(service: Service, { id: ownerId, ...account }: Account): void {
  const locale = resolveLocale(account.locale);
  const { party, school, cafe } = LIBRARY_WORDS[locale];
  // Lists show the newest first: each file is a while older than the one before it.
  let at = service.clock.now();
  const made: Omit<Parameters<typeof makeArtifact>[1], 'ownerId'>[] = [];
  const keep = (artifact: (typeof made)[number]) => {
    made.push(artifact);
    const { id } = makeArtifact(service, { ...artifact, ownerId });
    at -= 10 * 60_000;
    service.database.sql.run`UPDATE artifacts SET created_at = ${at}, updated_at = ${at}
      WHERE id = ${id}`;
    service.database.sql.run`UPDATE artifact_versions SET at = ${at} WHERE artifact_id = ${id}`;
  };
  const folder = (name: string) => {
    const { id: folderId } = makeFolder(service, { ownerId, name });
    return {
      add(title: string, ending: string, content: string | Uint8Array, kind = 'document') {
        const bytes = typeof content === 'string' ? Buffer.from(content) : content;
        const path = `${fileNameOf(title)}.${ending}`;
        const files = [{ path, sha256: keepContent(service, bytes), size: bytes.length }];
        const metadata = { primaryFile: path };
        keep({ folderId, kind, title, files, metadata });
      },
      addSample(title: string, name: keyof typeof SAMPLE_MEDIA) {
        const sample = findArtifact(service, SAMPLE_MEDIA[name]);
        if (!sample) return;
        const { id, kind, metadata } = sample;
        const files = filesOfArtifact(service, id);
        keep({ folderId, kind, title, files, metadata });
      },
    };
  };

  const forParty = folder(party.folder);
  forParty.add(party.letter.title, 'docx', wordFile({ ...party.letter, locale }));
  forParty.add(party.table.title, 'xlsx', tableOf(party.table));
  forParty.add(party.poster.title, 'svg', poster(party.poster.lines), 'image');
  const { title, points } = party.checklist;
  forParty.add(title, 'pdf', checklistPdf(title, points));

  const forSchool = folder(school.folder);
  const { tides } = school;
  forSchool.add(tides.title, 'md', `# ${tides.title}\n\n${tides.text}\n`);
  forSchool.addSample(school.film, 'film');
  forSchool.addSample(school.recording, 'recording');
  forSchool.addSample(school.model, 'model');

  const pairs = foreignPhrases(locale).map((back, at) => [cafe.said[at] ?? '', back] as const);
  const inCafe = folder(cafe.folder);
  const phrases = pairs.map(([own, foreign]) => `- **${foreign}** ${own}`).join('\n');
  inCafe.add(cafe.phrases.title, 'md', `${cafe.phrases.hint}\n\n${phrases}\n`);
  inCafe.add(cafe.cards.title, 'html', cardsPage({ ...cafe.cards, locale, pairs }), 'html');

  const ten = [...made];
  let folderId = '';
  for (let count = 0; count < service.moreFiles; count += 1) {
    if (count % 100 === 0) {
      folderId = makeFolder(service, { ownerId, name: `${party.folder} ${count / 100 + 1}` }).id;
    }
    const like = ten[count % ten.length];
    if (like) keep({ ...like, title: `${like.title} ${count + 1}`, folderId });
  }
}

/** A workbook with one sheet, whose first row stays in sight. */
function tableOf({ title, rows }: LibraryWords['party']['table']): Uint8Array {
  const cells = rows.map((row, at) =>
    row.map((text) => ({
      value: /^\d+$/.test(text) ? Number(text) : text,
      look: at === 0 ? ('heading' as const) : ('plain' as const),
    })),
  );
  return newWorkbook([{ name: title, rows: cells, widths: [24, 10, 24], frozenRows: 1 }]);
}
