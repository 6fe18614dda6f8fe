/*
 * Plays through requests for permission to change files, folders and sharing in Microsoft 365,
 * some of which lead to real tool calls after a yes. The constants at the top describe the same
 * few sample items for both sides: the questions show them, and the steps rebuild their paths from
 * the same words, so the call concerns what the person was shown. Scenarios that act share one
 * result name, which decides how they close; the one about sharing only asks, and the one about a
 * link shows a staged call. The size shown for the upload is the length of the text written just
 * before it, 42 characters, which equals its bytes because the text is plain ASCII.
 */
import type { Locale } from '@dovrane/ui/languages/locale.ts';
import type { Asked, Scenario, Step, Values, Words } from '../../../area/scenario.ts';
import { stagedCall } from '../rare/staging.ts';
import { asking, operation } from './askedOperation.ts';
import { AGREED, ifAgreed, REFUSED, WENT_AHEAD } from './closings.ts';

/**
 * Serves as a folder name, both as the first part of the sample path and as the target of the
 * move, so question and call name the same folder.
 */
const COURSES: Words = {
  en: 'Courses',
  fr: 'Cours',
  de: 'Kurse',
  it: 'Corsi',
  es: 'Cursos',
  pt: 'Cursos',
};
/**
 * Names a folder and also the document inside it, so a new translation changes both parts of that
 * document's path.
 */
const TIDES: Words = {
  en: 'Tides',
  fr: 'Marées',
  de: 'Gezeiten',
  it: 'Maree',
  es: 'Mareas',
  pt: 'Marés',
};
const HARBOUR: Words = {
  en: 'Harbour',
  fr: 'Port',
  de: 'Hafen',
  it: 'Porto',
  es: 'Puerto',
  pt: 'Porto',
};
/**
 * Calls the function once for each of the six languages, right when the module loads. It is for
 * texts put together from other translated words, where a single template would mix languages.
 */
const inWords = (make: (locale: Locale) => string): Words => ({
  en: make('en'),
  fr: make('fr'),
  de: make('de'),
  it: make('it'),
  es: make('es'),
  pt: make('pt'),
});
/**
 * Both parts come from the same language: 'Courses/Tides' in English, 'Kurse/Gezeiten' in German.
 */
const folder = inWords((locale) => `${COURSES[locale]}/${TIDES[locale]}`);

/**
 * A place without site, drive or reader count; the nulls are given explicitly. The steps that act
 * on items here pass a path alone, without site or library.
 */
const OWN: Values = { driveName: null, path: folder, siteName: null, readers: null };
/**
 * A place in a shared library. Its site, drive and path are repeated as literals in the steps that
 * delete and upload, so a change here has to be made there too, or the person would agree to one
 * place and the call would name another.
 */
const TEAM: Values = {
  driveName: 'Harbour',
  path: 'Sailing',
  siteName: 'Harbour school',
  readers: 14,
};

/**
 * The sample document, in English 'Courses/Tides/Tides.docx'. The rename step builds that path
 * again from the folder and the word for tides instead of reading it from here, so both must
 * change together.
 */
const PLAN: Values = {
  name: inWords((locale) => `${TIDES[locale]}.docx`),
  kind: 'doc',
  place: OWN,
  sizeBytes: 48_200,
  directCount: null,
};
/**
 * Takes place, size and count from the document above and replaces only name and kind, because the
 * spread comes first. A change of place there moves the presentation as well.
 */
const SLIDES: Values = {
  ...PLAN,
  name: inWords((locale) => `${HARBOUR[locale]}.pptx`),
  kind: 'slides',
};
/**
 * The only sample item with a count of direct contents; the files have null there. Its name is the
 * last part of 'Sailing/2025', the path that the delete step passes.
 */
const FOLDER: Values = {
  name: '2025',
  kind: 'folder',
  place: TEAM,
  sizeBytes: 8_400_000,
  directCount: 12,
};

/** The same, and does some of it after a yes. What came of that stands in the steps. */
function doing(
  name: string,
  title: string,
  [first, ...also]: readonly [Asked, ...Asked[]],
  acts: readonly Step[],
): Scenario {
  // Every tool call stores its result under the same name, so one call that ran is enough to set
  // it. Failures are kept too, so that a call that went wrong still leads to the closing that
  // points to the steps, and not to one that says nothing has changed. These two settings replace
  // any the step brought along; steps of other kinds pass through untouched.
  const steps = acts.map((step): Step =>
    step.does === 'use' ? { ...step, keeps: 'did', keepsFailures: true } : step,
  );
  // The answer names in the order of the questions. The order matters below, where each closing is
  // held back by the names before it.
  const others = [first, ...also].map(({ answer }) => answer);
  // The conditions are there to let a single closing through. Say the answers are deleted, made,
  // renamed, moved and copied, and the person allows only made and copied. No call runs, so 'did'
  // is not set; the closing for made is said, the one for copied is held back because made comes
  // before it, and the refusal is held back by both. Had deleted been allowed, its call would have
  // set 'did' and silenced all but the first closing.
  return {
    name,
    title,
    steps: [
      { does: 'ask', ...first, also },
      ...steps,
      { does: 'say', when: 'did', words: WENT_AHEAD },
      // What was allowed beside that is only asked about.
      ...others.map((answer, at): Step => ({
        does: 'say',
        when: answer,
        unless: ['did', ...others.slice(0, at)],
        words: AGREED,
      })),
      { does: 'say', unless: ['did', ...others], words: REFUSED },
    ],
  };
}

/**
 * Spread into the arguments of the calls that go to the shared library, beside a path or folder
 * inside it. Calls on the person's own files leave it out.
 */
const IN_HARBOUR: Values = { site: 'Harbour school', library: 'Harbour' };
/** What an agent writes down and then puts into Microsoft 365. */
const HOURS = '03:12 low\n09:24 high\n15:40 low\n21:55 high\n';

/** They ask for leave to do something in Microsoft 365, and do what an agent of this service can. */
export const microsoftFiles: readonly Scenario[] = [
  doing(
    'askFolders',
    'Asks about folders in Microsoft 365, several at the same time',
    [
      operation('deleted', 'files_delete', {
        kind: 'm365_delete',
        item: FOLDER,
        sharedWithOthers: true,
      }),
      operation('made', 'files_folder_create', {
        kind: 'm365_folder_create',
        name: '2027',
        place: OWN,
      }),
      operation('renamed', 'files_rename', {
        kind: 'm365_rename',
        item: PLAN,
        newName: inWords((locale) => `${TIDES[locale]} 2027.docx`),
      }),
      operation('moved', 'files_move', {
        kind: 'm365_move',
        item: SLIDES,
        to: { ...OWN, path: COURSES },
      }),
      operation('copied', 'files_copy', {
        kind: 'm365_copy',
        item: PLAN,
        to: TEAM,
        name: 'Tides (copy).docx',
      }),
    ],
    [
      {
        does: 'use',
        tool: 'files_delete',
        when: 'deleted',
        words: {
          en: 'Deletes the folder',
          fr: 'Supprime le dossier',
          de: 'Löscht den Ordner',
          it: 'Elimina la cartella',
          es: 'Elimina la carpeta',
          pt: 'Elimina a pasta',
        },
        with: { path: 'Sailing/2025', ...IN_HARBOUR },
      },
      {
        does: 'use',
        tool: 'files_rename',
        when: 'renamed',
        words: {
          en: 'Renames the document',
          fr: 'Renomme le document',
          de: 'Benennt das Dokument um',
          it: 'Rinomina il documento',
          es: 'Cambia el nombre del documento',
          pt: 'Muda o nome do documento',
        },
        with: {
          path: inWords((locale) => `${folder[locale]}/${TIDES[locale]}.docx`),
          name: inWords((locale) => `${TIDES[locale]} 2027.docx`),
        },
      },
      {
        does: 'use',
        tool: 'files_move',
        when: 'moved',
        words: {
          en: 'Moves the presentation',
          fr: 'Déplace la présentation',
          de: 'Verschiebt die Präsentation',
          it: 'Sposta la presentazione',
          es: 'Mueve la presentación',
          pt: 'Move a apresentação',
        },
        with: {
          path: inWords((locale) => `${folder[locale]}/${HARBOUR[locale]}.pptx`),
          folder: COURSES,
        },
      },
    ],
  ),
  asking('askSharing', 'Asks about who may see a file in Microsoft 365', [
    operation('invited', 'files_share_invite', {
      kind: 'm365_share_invite',
      item: PLAN,
      recipients: [
        { address: 'bo@harbour.example', external: false },
        { address: 'cleo@elsewhere.example', external: true },
      ],
      role: 'write',
      sendInvitation: true,
      message: {
        en: 'Here are the tides.',
        fr: 'Voici les marées.',
        de: 'Hier sind die Gezeiten.',
        it: 'Ecco le maree.',
        es: 'Aquí están las mareas.',
        pt: 'Aqui estão as marés.',
      },
      outsideOrganization: true,
    }),
    operation('changed', 'files_share_role', {
      kind: 'm365_share_role',
      item: PLAN,
      target: {
        kind: 'person',
        address: 'bo@harbour.example',
        displayName: 'Bo',
        external: false,
        role: 'read',
      },
      role: 'write',
    }),
    operation('removed', 'files_share_remove', {
      kind: 'm365_share_remove',
      item: PLAN,
      target: { kind: 'link', scope: 'anonymous', external: true, role: 'read' },
    }),
  ]),
  doing(
    'askFiles',
    'Asks whether it may put files into Microsoft 365',
    [
      operation('uploaded', 'files_upload', {
        kind: 'm365_upload',
        name: 'tides.txt',
        sizeBytes: HOURS.length,
        destination: TEAM,
      }),
      operation('updated', 'files_update', {
        kind: 'm365_update',
        name: 'Tides.docx',
        sizeBytes: 51_700,
        location: OWN,
        changeSummary: {
          en: 'Three tables added',
          fr: 'Trois tables ajoutées',
          de: 'Drei Tafeln ergänzt',
          it: 'Aggiunte tre tavole',
          es: 'Tres tablas añadidas',
          pt: 'Três tabelas acrescentadas',
        },
      }),
      operation('unread', 'files_update', {
        kind: 'm365_unreadable',
        reason: {
          en: 'the file is open elsewhere.',
          fr: 'le fichier est ouvert ailleurs.',
          de: 'Die Datei ist anderswo geöffnet.',
          it: 'il file è aperto altrove.',
          es: 'el archivo está abierto en otro sitio.',
          pt: 'o ficheiro está aberto noutro lado.',
        },
      }),
    ],
    [
      {
        does: 'use',
        tool: 'write',
        when: 'uploaded',
        words: {
          en: 'Writes down the tides',
          fr: 'Note les marées',
          de: 'Schreibt die Gezeiten auf',
          it: 'Annota le maree',
          es: 'Anota las mareas',
          pt: 'Anota as marés',
        },
        with: { path: 'tides.txt', text: HOURS },
      },
      {
        does: 'use',
        tool: 'files_upload',
        when: 'uploaded',
        words: {
          en: 'Uploads the file',
          fr: 'Envoie le fichier',
          de: 'Lädt die Datei hoch',
          it: 'Carica il file',
          es: 'Sube el archivo',
          pt: 'Carrega o ficheiro',
        },
        with: { file: 'tides.txt', folder: 'Sailing', ...IN_HARBOUR },
      },
    ],
  ),
  {
    name: 'askLink',
    title: 'Asks whether it may make a link, and hands it over',
    steps: [
      {
        does: 'ask',
        ...operation('linked', 'files_share_link', {
          kind: 'm365_share_link',
          item: PLAN,
          scope: 'anonymous',
          type: 'view',
          anonymous: true,
        }),
      },
      ...ifAgreed(
        'linked',
        stagedCall({
          id: 'link',
          tool: 'files_share_link',
          title: {
            en: 'Makes the link',
            fr: 'Crée le lien',
            de: 'Erstellt den Link',
            it: 'Crea il link',
            es: 'Crea el enlace',
            pt: 'Cria a ligação',
          },
          args: { path: 'Tides.docx' },
          result: { interruptId: '{{linked_id}}', link: 'https://drive.example/s/tides' },
        }),
      ),
      { does: 'say', when: 'linked', words: AGREED },
      { does: 'say', unless: 'linked', words: REFUSED },
    ],
  },
];
