import type { Asked, Scenario, Text, Values } from '../../../area/scenario.ts';
import { stagedCall } from '../rare/staging.ts';
import { AGREED, ifAgreed, REFUSED } from './closings.ts';

const ASKS: Text = {
  en: 'Asks for permission',
  fr: 'Demande la permission',
  de: 'Bittet um Erlaubnis',
  it: 'Chiede il permesso',
  es: 'Pide permiso',
  pt: 'Pede autorização',
};

const OWN: Values = {
  driveName: null,
  path: {
    en: 'Courses/Tides',
    fr: 'Cours/Marées',
    de: 'Kurse/Gezeiten',
    it: 'Corsi/Maree',
    es: 'Cursos/Mareas',
    pt: 'Cursos/Marés',
  },
  siteName: null,
  readers: null,
};
const TEAM: Values = {
  driveName: 'Harbour',
  path: 'Sailing',
  siteName: 'Harbour school',
  readers: 14,
};

const PLAN: Values = {
  name: 'Tides.docx',
  kind: 'doc',
  place: OWN,
  sizeBytes: 48_200,
  directCount: null,
};
const FOLDER: Values = {
  name: '2025',
  kind: 'folder',
  place: TEAM,
  sizeBytes: 8_400_000,
  directCount: 12,
};

/** Asks for a call whose consequences are known in detail. */
function operation(
  answer: string,
  toolName: string,
  attachments: Values,
  more: Values = {},
): Asked {
  return {
    answer,
    words: ASKS,
    payload: {
      type: 'action_approval',
      toolName,
      toolParams: {},
      suggestedRules: [],
      trustLevel: 'standard',
      actionDescription: '',
      attachments,
      ...more,
    },
  };
}

function asking(
  name: string,
  title: string,
  [first, ...also]: readonly [Asked, ...Asked[]],
): Scenario {
  return {
    name,
    title,
    steps: [
      { does: 'ask', ...first, also },
      { does: 'say', when: first.answer, words: AGREED },
      { does: 'say', unless: first.answer, words: REFUSED },
    ],
  };
}

export const operations: readonly Scenario[] = [
  asking('askFolders', 'Asks about folders in Microsoft 365, several at the same time', [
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
      newName: 'Tides 2027.docx',
    }),
    operation('moved', 'files_move', { kind: 'm365_move', item: PLAN, to: TEAM }),
    operation('copied', 'files_copy', {
      kind: 'm365_copy',
      item: PLAN,
      to: TEAM,
      name: 'Tides (copy).docx',
    }),
  ]),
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
  asking('askFiles', 'Asks whether it may put files into Microsoft 365', [
    operation('uploaded', 'files_upload', {
      kind: 'm365_upload',
      name: 'Tides.docx',
      sizeBytes: 48_200,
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
  ]),
  asking('askCalendar', 'Asks whether it may delete an event and a calendar', [
    operation('cancelled', 'agenda_delete', {
      kind: 'event_delete',
      title: {
        en: 'Trip to the sea',
        fr: 'Sortie en mer',
        de: 'Ausfahrt aufs Meer',
        it: 'Uscita in mare',
        es: 'Salida al mar',
        pt: 'Saída ao mar',
      },
      start: '2027-03-06T09:30',
      allDay: false,
      tz: 'Europe/Zurich',
      calendar: {
        en: 'Courses',
        fr: 'Cours',
        de: 'Kurse',
        it: 'Corsi',
        es: 'Cursos',
        pt: 'Cursos',
      },
      outlook: true,
      attendees: 8,
    }),
    operation('removed', 'agenda_calendar_delete', {
      kind: 'calendar_delete',
      name: {
        en: 'Regattas',
        fr: 'Régates',
        de: 'Regatten',
        it: 'Regate',
        es: 'Regatas',
        pt: 'Regatas',
      },
      hue: '#2f7d95',
      source: 'dovrane',
      outlook: false,
      eventCount: 14,
      keptCount: 2,
    }),
    operation('guessed', 'agenda_delete', {
      kind: 'event_unreadable',
      reason: {
        en: 'Outlook doesn’t answer.',
        fr: 'Outlook ne répond pas.',
        de: 'Outlook antwortet nicht.',
        it: 'Outlook non risponde.',
        es: 'Outlook no responde.',
        pt: 'O Outlook não responde.',
      },
    }),
  ]),
  asking('askMail', 'Asks about messages, the network and an upload', [
    operation(
      'sent',
      'mail_send',
      {
        kind: 'previewed',
        preview: {
          artifacts: [
            { title: 'Tides.pdf', sizeBytes: 240_000 },
            { title: 'Harbours.pdf', sizeBytes: null },
          ],
          countedBytes: 240_000,
          maxTotalBytes: 25_000_000,
          sendMaxTotalBytes: 3_000_000,
        },
      },
      {
        toolParams: {
          to: ['bo@harbour.example'],
          cc: ['cleo@elsewhere.example'],
          subject: {
            en: 'The tides of March',
            fr: 'Les marées de mars',
            de: 'Die Gezeiten im März',
            it: 'Le maree di marzo',
            es: 'Las mareas de marzo',
            pt: 'As marés de março',
          },
        },
        actionDescription: {
          en: 'The message leaves at once and can’t be taken back.',
          fr: 'Le message part aussitôt et ne peut plus être repris.',
          de: 'Die Nachricht geht sofort hinaus und lässt sich nicht zurückholen.',
          it: 'Il messaggio parte subito e non si può richiamare.',
          es: 'El mensaje sale enseguida y no se puede recuperar.',
          pt: 'A mensagem parte de imediato e não pode ser retirada.',
        },
      },
    ),
    {
      answer: 'thrownAway',
      words: ASKS,
      payload: {
        type: 'action_approval',
        toolName: 'mail_draft_delete',
        toolParams: { id: 'draft-12' },
        suggestedRules: [],
        trustLevel: 'standard',
        actionDescription: {
          en: 'The draft is deleted for good.',
          fr: 'Le brouillon est supprimé pour de bon.',
          de: 'Der Entwurf wird endgültig gelöscht.',
          it: 'La bozza viene eliminata per sempre.',
          es: 'El borrador se elimina para siempre.',
          pt: 'O rascunho é eliminado de vez.',
        },
        draftToRemove: { subject: 'Harbour 2026', date: '2026-12-01T08:15:00Z', folder: 'Drafts' },
      },
    },
    {
      answer: 'connected',
      words: ASKS,
      payload: {
        type: 'action_approval',
        toolName: 'network_access',
        toolParams: { host: 'tides.example' },
        suggestedRules: [],
        trustLevel: 'dangerous',
        actionDescription: '',
      },
    },
    {
      answer: 'attached',
      words: ASKS,
      payload: {
        type: 'action_approval',
        toolName: 'browser_upload',
        toolParams: {
          host: 'rope-and-sail.example',
          files: [{ name: 'order.pdf' }, { name: 'address.txt' }],
        },
        suggestedRules: [],
        trustLevel: 'standard',
        actionDescription: '',
      },
    },
  ]),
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
