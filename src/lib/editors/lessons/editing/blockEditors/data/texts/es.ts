import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  dataEditor: {
    phTitle: 'Título (opcional)',
    phCaption: 'Leyenda (opcional)',
    diagramText: 'Texto del esquema',
    notDrawn: 'Este texto aún no se puede dibujar.',
    notDrawnLine: 'Este texto aún no se puede dibujar: mira la línea {{line}}.',
    signOf: 'Signo, fila {{row}}, columna {{column}}',
    signs: {
      none: 'Sin signo',
      positive: 'Sí',
      negative: 'No',
      warning: 'Atención',
      info: 'Conviene saberlo',
    },
    space: 'Espacio',
    spaces: { s: 'Pequeño', m: 'Mediano', l: 'Grande' },
    phContinue: 'Continuar',
    seconds: 'Segundos de espera',
    phNumber: 'Número',
    phSectionTitle: 'Título',
    phBlurb: 'De qué se trata (opcional)',
  },
});
