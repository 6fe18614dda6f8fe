import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  impacts: {
    eyebrow: 'Fuente modificada',
    gone: 'Estas tarjetas no se pueden mostrar en este momento.',
    back: 'A la bandeja de entrada',
    changed: 'Tarjetas afectadas',
    from: 'Comparado con: {{version}}',
    stateOpen: 'Por decidir',
    stateApplied: 'Aplicado',
    stateDismissed: 'Sin cambios',
    cardApplied: 'Corregida',
    cardSkipped: 'Igual',
    right: 'correcta',
    was: 'Antes',
    now: 'Ahora',
    actions: 'Decidir',
    apply: 'Aplicar los textos nuevos',
    dismiss: 'Dejar las tarjetas como están',
    tellCohort: 'Avisar al grupo',
    next: 'Qué pasa después',
    nextOpen: 'Las tarjetas cambian, y lo que has aprendido de ellas se conserva.',
    nextCopies:
      'Si has modificado una tarjeta mientras tanto, el texto nuevo pasa a ser una copia al lado.',
    nextCohort:
      'Otras personas que repasan estas tarjetas: {{n}}. Podrás avisarlas cuando las tarjetas estén corregidas.',
    nextDone: 'Las tarjetas siguen el documento. Siempre puedes corregirlas tú.',
    told: 'El grupo está avisado.',
    closedApplied: 'Textos nuevos aplicados el {{when}}',
    closedDismissed: 'Sin cambios desde el {{when}}',
    applied: 'Tarjetas corregidas: {{applied}}, iguales: {{skipped}}',
    appliedCopies: 'Una tarjeta modificada mientras tanto tiene ahora una copia.',
    appliedCopiesPlural: 'Tarjetas modificadas mientras tanto que tienen una copia: {{n}}',
    dismissed: 'Las tarjetas se quedan como están',
    cohortTold: 'Personas avisadas: {{n}}',
    failed: 'No ha funcionado.',
  },
});
