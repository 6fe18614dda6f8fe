import type { legal as french } from '../fr/legal.ts';
import { translationOf } from '../dictionary.ts';

export const legal = translationOf<typeof french>()({
  notice: { title: 'Aviso legal' },
  privacy: { title: 'Privacidad' },
  terms: { title: 'Condiciones de uso' },
  common: { version: 'Versión del {{date}}', documents: 'Documentos legales' },
  company: 'Dovrane está desarrollado por {{maker}}.',
  backToTop: 'Volver arriba',
  unnamedOperator: 'La persona u organización que instaló este servicio',
});
