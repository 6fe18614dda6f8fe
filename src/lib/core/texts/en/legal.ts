import type { legal as french } from '../fr/legal.ts';
import { translationOf } from '../dictionary.ts';

export const legal = translationOf<typeof french>()({
  notice: { title: 'Legal notice' },
  privacy: { title: 'Privacy' },
  terms: { title: 'Terms of use' },
  common: { version: 'Version of {{date}}', documents: 'Legal documents' },
  company: 'Dovrane is developed by {{maker}}.',
  backToTop: 'Back to top',
  unnamedOperator: 'The person or organisation that installed this service',
});
