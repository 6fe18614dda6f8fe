import type { Scenario } from '../../../area/scenario.ts';
import { AGREED, ifAgreed, REFUSED } from './closings.ts';

/** Whoever makes a rule of the answer is not asked the next time. */
export const commandQuestion: Scenario = {
  name: 'askCommand',
  title: 'Asks whether it may run a command',
  steps: [
    {
      does: 'use',
      tool: 'write',
      words: {
        en: 'Takes notes',
        fr: 'Prend des notes',
        de: 'Macht sich Notizen',
        it: 'Prende appunti',
        es: 'Toma notas',
        pt: 'Toma notas',
      },
      with: { path: 'notes.md', text: '# {{title}}\n\n- {{subject}}\n' },
    },
    {
      does: 'ask',
      answer: 'agreed',
      words: {
        en: 'Asks to run a command',
        fr: 'Demande à exécuter une commande',
        de: 'Möchte einen Befehl ausführen',
        it: 'Chiede di eseguire un comando',
        es: 'Pide ejecutar un comando',
        pt: 'Pede para executar um comando',
      },
      payload: {
        type: 'action_approval',
        toolName: 'bash',
        toolParams: { command: 'wc notes.md' },
        suggestedRules: ['bash(wc:*)'],
        trustLevel: 'standard',
        actionDescription: {
          en: 'Counts the lines and words of notes.md.\nNo file is changed.',
          fr: 'Compte les lignes et les mots de notes.md.\nAucun fichier n’est modifié.',
          de: 'Zählt die Zeilen und Wörter von notes.md.\nKeine Datei wird geändert.',
          it: 'Conta le righe e le parole di notes.md.\nNessun file viene modificato.',
          es: 'Cuenta las líneas y las palabras de notes.md.\nNo se modifica ningún archivo.',
          pt: 'Conta as linhas e as palavras de notes.md.\nNenhum ficheiro é alterado.',
        },
      },
    },
    ...ifAgreed('agreed', [
      {
        does: 'use',
        tool: 'bash',
        words: {
          en: 'Counts the words',
          fr: 'Compte les mots',
          de: 'Zählt die Wörter',
          it: 'Conta le parole',
          es: 'Cuenta las palabras',
          pt: 'Conta as palavras',
        },
        with: { command: 'wc notes.md' },
        keeps: 'counted',
      },
      { does: 'say', words: '`{{counted}}`' },
    ]),
    { does: 'say', when: 'agreed', words: AGREED },
    { does: 'say', unless: 'agreed', words: REFUSED },
  ],
};
