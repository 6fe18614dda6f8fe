import type { legal as french } from '../fr/legal.ts';
import { translationOf } from '../dictionary.ts';

export const legal = translationOf<typeof french>()({
  notice: { title: 'Impressum' },
  privacy: { title: 'Datenschutz' },
  terms: { title: 'Nutzungsbedingungen' },
  common: { version: 'Fassung vom {{date}}', documents: 'Rechtliche Dokumente' },
  company: 'Dovrane wird von {{maker}} entwickelt.',
  backToTop: 'Nach oben',
  unnamedOperator: 'Die Person oder Organisation, die diesen Dienst eingerichtet hat',
});
