import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  ideasPage: {
    title: 'Ideen',
    subtitle: 'Kleine nächste Schritte, mit einem Klick getan.',
    empty: 'Gerade keine Ideen. Sie entstehen aus dem, was Sie lesen und wiederholen.',
  },
  ideas: {
    head: 'Und als Nächstes?',
    all: 'Alle Ideen',
    failed: 'Die Ideen konnten nicht geladen werden.',
    later: 'Später',
    laterFor: 'Später: {{idea}}',
    actFailed: 'Das hat nicht geklappt. Versuchen Sie es noch einmal.',
    tonightTitle: 'Heute Abend lernen',
    tomorrowTitle: 'Morgen früh lernen',
    tonightLine: 'Es warten Karten. Ein Agent sagt Ihnen, mit welchen Sie anfangen.',
    tonightAct: 'Daran erinnern',
    tonightObjective:
      'Sagen Sie mir, welche Lernkarten heute fällig sind und mit welchen ich anfangen soll.',
    cadenceTitle: '«{{deck}}», jeden Morgen',
    cadenceLine: 'Sie haben es fast jeden Tag gelernt. Ein Agent kann Ihnen sagen, was fällig ist.',
    cadenceAct: 'Planen',
    cadenceName: 'Lernen: {{deck}}',
    cadenceObjective:
      'Sagen Sie mir, welche Lernkarten von {{deck}} heute fällig sind: /revision?deck={{id}}',
    dormantTitle: 'Zurück zu «{{subject}}»',
    dormantLine: 'Seit {{days}} {{days:Tag|Tagen}} nicht mehr angeschaut.',
    dormantAct: 'Daran erinnern',
    dormantName: 'Zurück zu: {{subject}}',
    dormantObjective:
      'Ich habe {{subject}} seit {{days}} Tagen nicht gelernt. Sagen Sie mir, welche Lernkarten fällig sind: /revision?deck={{id}}',
    projectDigestTitle: '«{{project}}», jeden Montag zusammengefasst',
    projectDigestLine: 'Dort geht viel vor. Ein Agent sagt Ihnen, wo Sie stehen.',
    projectDigestAct: 'Planen',
    projectDigestName: 'Die Woche in Kürze: {{project}}',
    projectDigestObjective:
      'Fassen Sie zusammen, was diese Woche im Projekt {{project}} geschehen ist.',
    mailWatchTitle: '«{{mailbox}}» im Auge behalten',
    mailWatchLine: 'Ein Agent meldet Ihnen, wenn jemand schreibt.',
    mailWatchAct: 'Planen',
    scheduled: 'Es ist geplant.',
    checkpointTitle: 'Können Sie «{{deck}}» wirklich?',
    checkpointLine: 'Eine kurze Lernkontrolle, dann eine alle 30 Tage.',
    checkpointAct: 'Lernkontrolle erstellen',
    checkpointDone: 'Die Lernkontrolle ist bereit.',
    nudgeTitle: 'In «{{name}}» an die erinnern, die zurückbleiben',
    nudgeLine: 'Wer in Rückstand gerät, wird von selbst erinnert',
    nudgeAct: 'Einschalten',
    goalPlanTitle: 'Ein Plan für «{{title}}»',
    goalPlanLine: 'Ihr Coach schlägt vor, was Sie jede Woche verfolgen könnten.',
    goalPlanAct: 'Plan anfragen',
    studyDocTitle: '«{{title}}» behalten',
    studyDocLine:
      'Sie haben dieses Dokument diese Woche gelesen. Ein Agent kann Karten daraus machen.',
    studyDocAct: 'Karten machen',
    studyDocPrompt: 'Machen Sie Lernkarten aus «{{title}}»',
  },
});
