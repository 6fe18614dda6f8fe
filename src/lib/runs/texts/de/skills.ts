import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/skills.ts';

export default translationOf<typeof french>()({
  skill: {
    name: {
      research: 'Vertiefte Recherche',
      report: 'Bericht',
      document: 'Dokument',
      presentation: 'Präsentation',
      spreadsheet: 'Tabelle',
      graphic: 'Grafik',
      flow: 'Ablaufdiagramm',
      site: 'Website',
      lesson: 'Lektion',
      video: 'Video',
      review: 'Durchsicht',
      translation: 'Übersetzung',
      analysis: 'Datenanalyse',
    },
    phase: {
      searching: 'Sucht Quellen',
      reading: 'Liest die Quellen',
      drafting: 'Schreibt',
      verifying: 'Prüft',
      building: 'Fügt alles zusammen',
      report: { outline: 'Gliedert den Bericht' },
      presentation: { outline: 'Gliedert die Präsentation' },
      site: { check: 'Probiert die Website aus' },
    },
    unit: {
      sources: '{{n}} {{n:Quelle|Quellen}}',
      pages: '{{n}} {{n:Seite|Seiten}}',
      words: '{{n}} {{n:Wort|Wörter}}',
      slides: '{{n}} {{n:Folie|Folien}}',
      lines: '{{n}} {{n:Zeile|Zeilen}}',
      tokens: '{{n}} {{n:Token|Tokens}}',
    },
  },
  uxSkillVerbs: {
    research: {
      running: 'Recherchiert',
      done: 'Recherchiert und ausgewertet',
      error: 'Recherche nicht beendet',
    },
    report: {
      running: 'Schreibt den Bericht',
      done: 'Bericht geschrieben',
      error: 'Bericht nicht geschrieben',
    },
    document: {
      running: 'Schreibt das Dokument',
      done: 'Dokument geschrieben',
      error: 'Dokument nicht geschrieben',
    },
    presentation: {
      running: 'Gestaltet die Präsentation',
      done: 'Präsentation gestaltet',
      error: 'Präsentation nicht fertig',
    },
    spreadsheet: {
      running: 'Baut die Tabelle auf',
      done: 'Tabelle aufgebaut',
      error: 'Tabelle nicht fertig',
    },
    graphic: { running: 'Zeichnet', done: 'Gezeichnet', error: 'Zeichnung nicht fertig' },
    flow: {
      running: 'Zeichnet das Ablaufdiagramm',
      done: 'Ablaufdiagramm gezeichnet',
      error: 'Ablaufdiagramm nicht fertig',
    },
    site: { running: 'Baut die Website', done: 'Website gebaut', error: 'Website nicht fertig' },
    lesson: {
      running: 'Bereitet die Lektion vor',
      done: 'Lektion vorbereitet',
      error: 'Lektion nicht fertig',
    },
    video: {
      running: 'Schneidet das Video',
      done: 'Video geschnitten',
      error: 'Video nicht fertig',
    },
    review: { running: 'Sieht durch', done: 'Durchgesehen', error: 'Durchsicht nicht beendet' },
    translation: {
      running: 'Übersetzt',
      done: 'Übersetzung fertig',
      error: 'Übersetzung nicht fertig',
    },
    analysis: {
      running: 'Wertet die Daten aus',
      done: 'Daten ausgewertet',
      error: 'Daten nicht ausgewertet',
    },
  },
});
