/*
 * Asks for permission for calls on calendars, mail, the network and a browser upload, and stops
 * there: no step uses a tool, whatever the answers are. Each scenario hands its questions over as
 * one group, and its closing sentence follows the first of them, the event in one and the message
 * in the other. Most questions are built by the shared helper; those that carry no attachments are
 * written out in full, since the helper always adds that field.
 */
import type { Scenario } from '../../../area/scenario.ts';
import { asking, ASKS, operation } from './askedOperation.ts';

/**
 * The answer name tells questions apart, not the tool: two of the calendar questions name
 * 'agenda_delete', one with the details of the event and one with only a reason why they can't be
 * read. The names therefore have to differ within a group. The message overrides the helper's
 * empty parameters and description through its last argument. Its preview shows a file of unknown
 * size: 240,000 bytes for the first and null for the second, so the counted total stays at
 * 240,000, below both limits given beside it. The numbers are literals, so a changed size needs a
 * changed total.
 */
export const operations: readonly Scenario[] = [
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
];
