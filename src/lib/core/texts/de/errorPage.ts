import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/errorPage.ts';

export default translationOf<typeof french>()({
  errorPage: {
    retry: 'Erneut versuchen',
    back: 'Zurück zu den Unterhaltungen',
    backToActivity: 'Zurück zu den Aktivitäten',
    backToArtifacts: 'Zurück zu meinen Dokumenten',
    backToCampaigns: 'Zurück zu den Kampagnen',
    backToCheckpoints: 'Zurück zu den Lernkontrollen',
    backToKnowledge: 'Zurück zu den Wissensdatenbanken',
    backToMemory: 'Zurück zum Gedächtnis',
    backToPatients: 'Zurück zu den Patienten',
    backToPrograms: 'Zurück zu den Programmen',
    backToProjects: 'Zurück zu den Projekten',
    backToRevision: 'Zurück zum Wiederholen',
    backToSites: 'Zurück zu den Websites',
    backToThread: 'Zurück zur Unterhaltung',
    missingTitle: 'Diese Seite gibt es nicht',
    missingBody: 'Vielleicht ist die Adresse unvollständig, oder die Seite ist umgezogen.',
    brokenTitle: 'Diese Seite liess sich nicht öffnen',
    brokenBody: 'Der Fehler liegt bei uns. Was Sie gespeichert haben, ist nicht betroffen.',
    rateLimitedTitle: 'Zu viele Anfragen auf einmal',
    rateLimitedBody: 'Warten Sie einen Moment und versuchen Sie es dann erneut.',
    rateLimitedBodyWithWait: 'Versuchen Sie es in {{seconds}} {{seconds:Sekunde|Sekunden}} erneut.',
    unavailableTitle: 'Diese Seite ist im Moment nicht erreichbar',
    threadUnavailableTitle: 'Diese Unterhaltung ist im Moment nicht erreichbar',
    unavailableBody:
      'Der Dienst antwortet nicht. Ihre Daten sind sicher; versuchen Sie es gleich noch einmal.',
  },
});
