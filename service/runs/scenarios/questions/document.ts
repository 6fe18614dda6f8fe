/*
 * Asks for access to one titled document and closes with a sentence that fits the answer.
 */
import type { Scenario } from '../../../area/scenario.ts';
import { AGREED, REFUSED } from './closings.ts';

/**
 * The name 'agreed' ties the three steps together: the question stores it, and the two closings
 * test it in opposite ways, so exactly one is said. It has to be changed in all three places.
 */
export const documentQuestion: Scenario = {
  name: 'askDocument',
  title: 'Asks for access to a document',
  steps: [
    {
      does: 'ask',
      answer: 'agreed',
      words: {
        en: 'Asks for a document',
        fr: 'Demande l’accès à un document',
        de: 'Bittet um ein Dokument',
        it: 'Chiede un documento',
        es: 'Pide un documento',
        pt: 'Pede um documento',
      },
      payload: {
        type: 'artifact_link',
        title: {
          en: 'Sailing programme',
          fr: 'Programme de navigation',
          de: 'Segelprogramm',
          it: 'Programma di navigazione',
          es: 'Programa de navegación',
          pt: 'Programa de navegação',
        },
      },
    },
    { does: 'say', when: 'agreed', words: AGREED },
    { does: 'say', unless: 'agreed', words: REFUSED },
  ],
};
