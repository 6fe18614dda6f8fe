import type { legal as french } from '../fr/legal.ts';
import { translationOf } from '../dictionary.ts';

export const legal = translationOf<typeof french>()({
  notice: { title: 'Aviso legal' },
  privacy: { title: 'Privacidade' },
  terms: { title: 'Termos de utilização' },
  common: { version: 'Versão de {{date}}', documents: 'Documentos legais' },
  company: 'O Dovrane é desenvolvido por {{maker}}.',
  backToTop: 'Voltar ao topo',
  unnamedOperator: 'A pessoa ou organização que instalou este serviço',
});
