import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  dataEditor: {
    phTitle: 'Título (opcional)',
    phCaption: 'Legenda (opcional)',
    diagramText: 'Texto do esquema',
    notDrawn: 'Este texto ainda não se pode desenhar.',
    notDrawnLine: 'Este texto ainda não se pode desenhar: veja a linha {{line}}.',
    signOf: 'Sinal, linha {{row}}, coluna {{column}}',
    signs: {
      none: 'Sem sinal',
      positive: 'Sim',
      negative: 'Não',
      warning: 'Atenção',
      info: 'A saber',
    },
    space: 'Espaço',
    spaces: { s: 'Pequeno', m: 'Médio', l: 'Grande' },
    phContinue: 'Continuar',
    seconds: 'Segundos de espera',
    phNumber: 'Número',
    phSectionTitle: 'Título',
    phBlurb: 'De que se trata (opcional)',
  },
});
