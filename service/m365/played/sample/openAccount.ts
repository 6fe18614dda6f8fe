import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { createHash } from 'node:crypto';
import type { Service } from '../../../common/service.ts';
import { findAccount, personName } from '../accounts.ts';
import { addItem, newItemId, type Grant } from '../items.ts';
import { sampleContents, type SampleContents } from './contents.ts';
import { SAMPLE_WORDS, type SampleWords } from './words.ts';

const DAY = 24 * 60 * 60_000;

/** Whoever signs in there for the first time finds a full OneDrive, and a dozen sites. */
export async function openAccount(service: Service, email: string, locale: Locale): Promise<void> {
  if (findAccount(service, email)) return;
  const contents = await sampleContents(service, locale);
  service.database.transaction(() => {
    // Another page may have done the same meanwhile.
    if (findAccount(service, email)) return;
    const { sql } = service.database;
    const driveId = idOfDrive(email);
    sql.run`INSERT INTO played_accounts (email, drive_id) VALUES (${email}, ${driveId})`;
    const filler = { service, email, contents, words: SAMPLE_WORDS[locale] };
    fillOneDrive(filler, driveId);
    fillColleague(filler);
    for (const [place, site] of SITES.entries()) fillSite(filler, site, place);
  });
}

interface Filler {
  service: Service;
  email: string;
  contents: SampleContents;
  words: SampleWords;
}

/** A recording that takes a while to come. */
const RECORDING_BYTES = 45_000_044;

function fillOneDrive(filler: Filler, driveId: string): void {
  const { email, words: w } = filler;
  const own: Grant = { to: { kind: 'user', displayName: personName(email) }, roles: ['owner'] };
  const top = addDrive(filler, { id: driveId, name: 'OneDrive', grants: [own] });

  const courses = top.folder(w.courses, [
    { to: { kind: 'group', displayName: 'Harbour school' }, roles: ['read'] },
  ]);
  const tides = courses.folder(w.tides);
  tides.file(`${w.tides}.docx`, {
    grants: [
      { to: { kind: 'user', displayName: 'Bo Lindqvist' }, roles: ['write'] },
      { to: { kind: 'user', displayName: GUEST }, roles: ['read'] },
      { roles: ['read'], link: { scope: 'anonymous', type: 'view' } },
      { roles: ['write'], link: { scope: 'organization', type: 'edit' } },
    ],
  });
  tides.file(`${w.harbour}.pptx`);
  tides.file(`${w.harbour}.jpg`);
  top.folder(w.regatta).files(450, (at) => `${w.photo} ${at}.jpg`);
  top.folder(w.receipts).files(3000, (at) => `${w.receipt} ${at}.pdf`);
  const minutes = top.folder(w.minutes);
  minutes.files(44, (at) => `${w.minutes} ${at}.docx`);
  // The last one is signed: the organisation keeps it.
  minutes.file(`${w.minutes} 45.docx`, { isRetained: true });
  top.file(`${w.budget}.xlsx`);
  top.file(`${w.tides}.txt`);
  top.file(`${w.backup}.zip`);
  top.file(`${w.recording}.wav`, { size: RECORDING_BYTES, sha256: null });
}

/** What somebody else shares from their own OneDrive. */
function fillColleague(filler: Filler): void {
  const { words: w, email } = filler;
  const grants: Grant[] = [
    { to: { kind: 'user', displayName: 'Bo Lindqvist' }, roles: ['owner'] },
    { to: { kind: 'user', displayName: personName(email) }, roles: ['read'] },
  ];
  const top = addDrive(filler, { id: idOfDrive(`${email} Bo`), name: 'OneDrive', grants });
  top.file(`${w.crew}.xlsx`);
  top.folder(`${w.harbour} 2027`).file(`${w.harbour}.pdf`);
}

interface SampleSite {
  name: string;
  libraries: readonly { name: string; description?: string }[];
  refusesSearch?: true;
}

const DOCUMENTS = [{ name: 'Documents' }];
const SITES: readonly SampleSite[] = [
  {
    name: 'Harbour school',
    libraries: [{ name: 'Harbour', description: '2025–2027' }, ...DOCUMENTS],
  },
  { name: 'Sailing club', libraries: DOCUMENTS },
  { name: 'Finance', libraries: DOCUMENTS, refusesSearch: true },
  { name: 'Lighthouse', libraries: [] },
  ...[
    'Boat yard',
    'Events',
    'Kitchen',
    'Library',
    'Old harbour',
    'Press',
    'Tide research',
    'Workshop',
  ].map((name) => ({ name, libraries: DOCUMENTS })),
];

function fillSite(filler: Filler, { name, libraries, refusesSearch }: SampleSite, place: number) {
  const { service, email, words: w } = filler;
  const siteId = `harbour.sharepoint.example,${guidOf(email, name)},${guidOf(name, email)}`;
  service.database.sql.run`INSERT INTO played_sites (id, email, name, place, is_searchable)
    VALUES (${siteId}, ${email}, ${name}, ${place}, ${refusesSearch ? 0 : 1})`;
  const grants: Grant[] = [
    { to: { kind: 'group', displayName: `${name} Owners` }, roles: ['owner'] },
    { to: { kind: 'group', displayName: `${name} Members` }, roles: ['write'] },
    { to: { kind: 'everyone', displayName: 'Everyone except external users' }, roles: ['read'] },
  ];
  for (const library of libraries) {
    const id = idOfDrive(`${siteId} ${library.name}`);
    const top = addDrive(filler, { id, siteId, ...library, grants });
    top.file(`${w.budget} ${name}.xlsx`);
    top.file(`${w.tides}.pdf`);
    const sailing = top.folder('Sailing');
    sailing.folder('2025').files(12, (at) => `${w.minutes} ${at}.docx`);
    sailing.file(`${w.crew}.xlsx`);
  }
}

interface NewDrive {
  id: string;
  name: string;
  siteId?: string;
  description?: string;
  grants: Grant[];
}

interface FileMore {
  grants?: Grant[];
  isRetained?: true;
  size?: number;
  sha256?: string | null;
}

interface Folder {
  folder(name: string, grants?: Grant[]): Folder;
  file(name: string, more?: FileMore): void;
  /** So many, with their numbers in the names. */
  files(count: number, name: (at: string) => string): void;
}

/** Makes a drive, and gives its top to be filled. */
function addDrive(filler: Filler, { id: driveId, name, grants, ...drive }: NewDrive): Folder {
  const { service, email, contents } = filler;
  const { siteId = null, description = null } = drive;
  const now = service.clock.now();
  const people = [personName(email), 'Bo Lindqvist', 'cleo@elsewhere.example', GUEST];
  let made = 0;

  const add = (parentId: string | null, name: string, more: FileMore & { isFolder?: boolean }) => {
    const at = now - DAY - made * 3 * 60 * 60_000;
    const modifiedBy = people[made % people.length] ?? name;
    made += 1;
    const id = newItemId(`${driveId} ${parentId} ${name}`);
    const dates = { createdAt: at, modifiedAt: at, namedAt: at };
    return addItem(service, { id, driveId, parentId, name, modifiedBy, ...dates, ...more });
  };
  const folderAt = (id: string): Folder => {
    const self: Folder = {
      folder: (name, grants = []) => folderAt(add(id, name, { isFolder: true, grants })),
      file(name, more = {}) {
        const content = Object.entries(contents).find(([ending]) => name.endsWith(`.${ending}`));
        add(id, name, { ...content?.[1], ...more });
      },
      files(count, name) {
        for (let at = 1; at <= count; at += 1) {
          self.file(name(String(at).padStart(String(count).length, '0')));
        }
      },
    };
    return self;
  };

  const rootId = newItemId(`${driveId} root`);
  service.database.sql
    .run`INSERT INTO played_drives (id, email, site_id, name, description, root_id)
    VALUES (${driveId}, ${email}, ${siteId}, ${name}, ${description}, ${rootId})`;
  addItem(service, {
    id: rootId,
    driveId,
    parentId: null,
    name,
    modifiedBy: personName(email),
    isFolder: true,
    grants,
  });
  return folderAt(rootId);
}

const GUEST = 'dana_elsewhere.example#EXT#@harbour.example';

const idOfDrive = (seed: string) =>
  `b!${createHash('sha512').update(seed).digest('base64url').slice(0, 64)}`;

function guidOf(...seeds: readonly string[]): string {
  const hex = createHash('sha256').update(seeds.join(' ')).digest('hex');
  return hex.replace(/^(.{8})(.{4})(.{4})(.{4})(.{12}).*$/, '$1-$2-$3-$4-$5');
}
