import { OfficePackage } from '../../office/officePackage.ts';
import { listedSheets, workbookPart } from '../readWorkbook.ts';
import { readText } from '../writtenText.ts';
import type { WorkbookComment } from './records.ts';

/** Threads are there twice: as such, and once more as a note for programs that know none. The threads are read. */
export function readComments(bytes: Uint8Array): WorkbookComment[] {
  const file = new OfficePackage(bytes);
  const people = peopleIn(file);
  return listedSheets(file).flatMap(({ name, part }) => {
    const threads = threadsOf(file, part, name, people);
    const told = new Set(threads.map(({ ref }) => ref));
    return [...threads, ...notesOf(file, part, name).filter(({ ref }) => !told.has(ref))];
  });
}

function peopleIn(file: OfficePackage): ReadonlyMap<string, string> {
  const part = file.related('person', workbookPart(file).part);
  const people = (part === undefined ? undefined : file.xml(part))?.elements() ?? [];
  return new Map(people.map((one) => [one.get('id') ?? '', one.get('displayName') ?? '']));
}

function threadsOf(
  file: OfficePackage,
  sheet: string,
  name: string,
  people: ReadonlyMap<string, string>,
): WorkbookComment[] {
  const parts = file.relationships(sheet).filter(({ type }) => type === 'threadedComment');
  return parts.flatMap(({ target }) =>
    (file.xml(target)?.elements() ?? []).map((one): WorkbookComment => {
      const [id, parentId, date] = [one.get('id'), one.get('parentId'), one.get('dT')];
      const text = one.elements().find(({ local }) => local === 'text')?.text ?? '';
      return {
        ...(id !== undefined && { id }),
        ...(parentId !== undefined && { parentId }),
        ...(date !== undefined && { date: withZone(date) }),
        sheet: name,
        ref: one.get('ref') ?? '',
        author: people.get(one.get('personId') ?? '') ?? '',
        text,
        resolved: ['1', 'true'].includes(one.get('done') ?? ''),
      };
    }),
  );
}

/** Files write the time of Greenwich without saying so. */
const withZone = (date: string) => (/(?:Z|[+-]\d\d:\d\d)$/.test(date) ? date : `${date}Z`);

function notesOf(file: OfficePackage, sheet: string, name: string): WorkbookComment[] {
  const part = file.related('comments', sheet);
  const root = part === undefined ? undefined : file.xml(part);
  const below = (list: string) =>
    root
      ?.elements()
      .find(({ local }) => local === list)
      ?.elements() ?? [];
  const authors = below('authors').map((one) => readText(one.text));
  return below('commentList').map((one) => {
    const said = [...one.all()].filter(
      ({ local, parent }) => local === 't' && parent?.local !== 'rPh',
    );
    return {
      sheet: name,
      ref: one.get('ref') ?? '',
      author: authors[Number(one.get('authorId'))] ?? '',
      text: said.map(({ text }) => readText(text)).join(''),
      resolved: false,
    };
  });
}
