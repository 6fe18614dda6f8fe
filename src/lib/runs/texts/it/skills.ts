import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/skills.ts';

export default translationOf<typeof french>()({
  skill: {
    name: {
      research: 'Ricerca approfondita',
      report: 'Rapporto',
      document: 'Documento',
      presentation: 'Presentazione',
      spreadsheet: 'Foglio di calcolo',
      graphic: 'Grafica',
      flow: 'Diagramma di flusso',
      site: 'Sito',
      lesson: 'Lezione',
      video: 'Video',
      review: 'Revisione',
      translation: 'Traduzione',
      analysis: 'Analisi dei dati',
    },
    phase: {
      searching: 'Sta cercando fonti',
      reading: 'Sta leggendo le fonti',
      drafting: 'Sta scrivendo',
      verifying: 'Sta verificando',
      building: 'Sta mettendo insieme il tutto',
      report: { outline: 'Sta preparando la scaletta del rapporto' },
      presentation: { outline: 'Sta preparando la scaletta della presentazione' },
      site: { check: 'Sta provando il sito' },
    },
    unit: {
      sources: '{{n}} {{n:fonte|fonti}}',
      pages: '{{n}} {{n:pagina|pagine}}',
      words: '{{n}} {{n:parola|parole}}',
      slides: '{{n}} {{n:diapositiva|diapositive}}',
      lines: '{{n}} {{n:riga|righe}}',
      tokens: '{{n}} token',
    },
  },
  uxSkillVerbs: {
    research: {
      running: 'Sta facendo ricerche',
      done: 'Ha fatto ricerche',
      error: 'Non ha potuto concludere la ricerca',
    },
    report: {
      running: 'Sta scrivendo il rapporto',
      done: 'Ha scritto il rapporto',
      error: 'Non ha potuto scrivere il rapporto',
    },
    document: {
      running: 'Sta scrivendo il documento',
      done: 'Ha scritto il documento',
      error: 'Non ha potuto scrivere il documento',
    },
    presentation: {
      running: 'Sta componendo la presentazione',
      done: 'Ha composto la presentazione',
      error: 'Non ha potuto comporre la presentazione',
    },
    spreadsheet: {
      running: 'Sta costruendo il foglio di calcolo',
      done: 'Ha costruito il foglio di calcolo',
      error: 'Non ha potuto costruire il foglio di calcolo',
    },
    graphic: { running: 'Sta disegnando', done: 'Ha disegnato', error: 'Non ha potuto disegnare' },
    flow: {
      running: 'Sta tracciando il diagramma',
      done: 'Ha tracciato il diagramma',
      error: 'Non ha potuto tracciare il diagramma',
    },
    site: {
      running: 'Sta costruendo il sito',
      done: 'Ha costruito il sito',
      error: 'Non ha potuto costruire il sito',
    },
    lesson: {
      running: 'Sta preparando la lezione',
      done: 'Ha preparato la lezione',
      error: 'Non ha potuto preparare la lezione',
    },
    video: {
      running: 'Sta montando il video',
      done: 'Ha montato il video',
      error: 'Non ha potuto montare il video',
    },
    review: { running: 'Sta rivedendo', done: 'Ha rivisto', error: 'Non ha potuto rivedere' },
    translation: {
      running: 'Sta traducendo',
      done: 'Ha tradotto',
      error: 'Non ha potuto tradurre',
    },
    analysis: {
      running: 'Sta analizzando i dati',
      done: 'Ha analizzato i dati',
      error: 'Non ha potuto analizzare i dati',
    },
  },
});
