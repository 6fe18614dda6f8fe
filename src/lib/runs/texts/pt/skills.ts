import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/skills.ts';

export default translationOf<typeof french>()({
  skill: {
    name: {
      research: 'Pesquisa aprofundada',
      report: 'Relatório',
      document: 'Documento',
      presentation: 'Apresentação',
      spreadsheet: 'Folha de cálculo',
      graphic: 'Grafismo',
      flow: 'Fluxograma',
      site: 'Site',
      lesson: 'Lição',
      video: 'Vídeo',
      review: 'Revisão',
      translation: 'Tradução',
      analysis: 'Análise de dados',
    },
    phase: {
      searching: 'A procurar fontes',
      reading: 'A ler as fontes',
      drafting: 'A redigir',
      verifying: 'A verificar',
      building: 'A juntar tudo',
      report: { outline: 'A preparar o esquema do relatório' },
      presentation: { outline: 'A preparar o guião da apresentação' },
      site: { check: 'A experimentar o site' },
    },
    unit: {
      sources: '{{n}} {{n:fonte|fontes}}',
      pages: '{{n}} {{n:página|páginas}}',
      words: '{{n}} {{n:palavra|palavras}}',
      slides: '{{n}} {{n:diapositivo|diapositivos}}',
      lines: '{{n}} {{n:linha|linhas}}',
      tokens: '{{n}} {{n:token|tokens}}',
    },
  },
  uxSkillVerbs: {
    research: {
      running: 'A pesquisar',
      done: 'Pesquisou',
      error: 'Não conseguiu concluir a pesquisa',
    },
    report: {
      running: 'A redigir o relatório',
      done: 'Redigiu o relatório',
      error: 'Não conseguiu redigir o relatório',
    },
    document: {
      running: 'A redigir o documento',
      done: 'Redigiu o documento',
      error: 'Não conseguiu redigir o documento',
    },
    presentation: {
      running: 'A compor a apresentação',
      done: 'Compôs a apresentação',
      error: 'Não conseguiu compor a apresentação',
    },
    spreadsheet: {
      running: 'A criar a folha de cálculo',
      done: 'Criou a folha de cálculo',
      error: 'Não conseguiu criar a folha de cálculo',
    },
    graphic: { running: 'A desenhar', done: 'Desenhou', error: 'Não conseguiu desenhar' },
    flow: {
      running: 'A desenhar o fluxograma',
      done: 'Desenhou o fluxograma',
      error: 'Não conseguiu desenhar o fluxograma',
    },
    site: {
      running: 'A criar o site',
      done: 'Criou o site',
      error: 'Não conseguiu criar o site',
    },
    lesson: {
      running: 'A preparar a lição',
      done: 'Preparou a lição',
      error: 'Não conseguiu preparar a lição',
    },
    video: {
      running: 'A montar o vídeo',
      done: 'Montou o vídeo',
      error: 'Não conseguiu montar o vídeo',
    },
    review: { running: 'A rever', done: 'Reviu', error: 'Não conseguiu rever' },
    translation: { running: 'A traduzir', done: 'Traduziu', error: 'Não conseguiu traduzir' },
    analysis: {
      running: 'A analisar os dados',
      done: 'Analisou os dados',
      error: 'Não conseguiu analisar os dados',
    },
  },
});
