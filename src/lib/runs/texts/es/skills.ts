import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/skills.ts';

export default translationOf<typeof french>()({
  skill: {
    name: {
      research: 'Investigación a fondo',
      report: 'Informe',
      document: 'Documento',
      presentation: 'Presentación',
      spreadsheet: 'Hoja de cálculo',
      graphic: 'Gráfico',
      flow: 'Diagrama de flujo',
      site: 'Sitio',
      lesson: 'Lección',
      video: 'Vídeo',
      review: 'Revisión',
      translation: 'Traducción',
      analysis: 'Análisis de datos',
    },
    phase: {
      searching: 'Buscando fuentes',
      reading: 'Leyendo las fuentes',
      drafting: 'Redactando',
      verifying: 'Comprobando',
      building: 'Dando forma',
      report: { outline: 'Preparando el esquema del informe' },
      presentation: { outline: 'Preparando el guion de la presentación' },
      site: { check: 'Probando el sitio' },
    },
    unit: {
      sources: '{{n}} {{n:fuente|fuentes}}',
      pages: '{{n}} {{n:página|páginas}}',
      words: '{{n}} {{n:palabra|palabras}}',
      slides: '{{n}} {{n:diapositiva|diapositivas}}',
      lines: '{{n}} {{n:línea|líneas}}',
      tokens: '{{n}} {{n:token|tokens}}',
    },
  },
  uxSkillVerbs: {
    research: {
      running: 'Investigando',
      done: 'Ha investigado',
      error: 'No ha podido terminar la investigación',
    },
    report: {
      running: 'Redactando el informe',
      done: 'Ha redactado el informe',
      error: 'No ha podido redactar el informe',
    },
    document: {
      running: 'Redactando el documento',
      done: 'Ha redactado el documento',
      error: 'No ha podido redactar el documento',
    },
    presentation: {
      running: 'Componiendo la presentación',
      done: 'Ha compuesto la presentación',
      error: 'No ha podido componer la presentación',
    },
    spreadsheet: {
      running: 'Creando la hoja de cálculo',
      done: 'Ha creado la hoja de cálculo',
      error: 'No ha podido crear la hoja de cálculo',
    },
    graphic: { running: 'Dibujando', done: 'Ha dibujado', error: 'No ha podido dibujar' },
    flow: {
      running: 'Trazando el diagrama',
      done: 'Ha trazado el diagrama',
      error: 'No ha podido trazar el diagrama',
    },
    site: {
      running: 'Creando el sitio',
      done: 'Ha creado el sitio',
      error: 'No ha podido crear el sitio',
    },
    lesson: {
      running: 'Preparando la lección',
      done: 'Ha preparado la lección',
      error: 'No ha podido preparar la lección',
    },
    video: {
      running: 'Montando el vídeo',
      done: 'Ha montado el vídeo',
      error: 'No ha podido montar el vídeo',
    },
    review: { running: 'Revisando', done: 'Ha revisado', error: 'No ha podido revisar' },
    translation: { running: 'Traduciendo', done: 'Ha traducido', error: 'No ha podido traducir' },
    analysis: {
      running: 'Analizando los datos',
      done: 'Ha analizado los datos',
      error: 'No ha podido analizar los datos',
    },
  },
});
