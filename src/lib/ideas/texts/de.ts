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
