import type { Scenario, Step } from '../../area/scenario.ts';
import { words } from '../../area/words.ts';

// In plain letters.

const TEST =
  /(?<!\p{L})(test|quiz|quizz|questions?|examen?|evaluations?|interrogation|prufung|fragen|verifica|domande|prueba|preguntas|teste|perguntas)(?!\p{L})/u;

/** Whether somebody wants to be asked about a presentation. */
export const asksForTest = (plain: string): boolean => TEST.test(plain);

export const testSteps: readonly Step[] = [
  {
    does: 'use',
    tool: 'write_deck_test',
    words: words(
      'Écrit des questions sur les diapositives',
      'Writes questions about the slides',
      'Schreibt Fragen zu den Folien',
      'Scrive domande sulle diapositive',
      'Escribe preguntas sobre las diapositivas',
      'Escreve perguntas sobre os diapositivos',
    ),
    with: { artifact: '{{artifact}}' },
    when: 'artifact',
    keeps: 'asked',
  },
  {
    does: 'say',
    when: 'asked',
    words: words(
      'Le test se trouve à la fin de la présentation, avec {{asked}} question(s). Lancez-la pour y répondre : une réponse fausse mène à la diapositive qui l’explique, et le résultat vient à la fin. Les questions sont faites des mots des diapositives ; pour en poser d’autres, il me faudrait un modèle de langage.',
      'The test is at the end of the presentation, with {{asked}} question(s). Play it to answer them: a wrong answer leads to the slide that explains it, and the result comes at the end. The questions are made of the words on the slides; for others I’d need a language model.',
      'Der Test steht am Ende der Präsentation, mit {{asked}} Frage(n). Spielen Sie sie ab, um zu antworten: Eine falsche Antwort führt zu der Folie, die sie erklärt, und am Ende kommt das Ergebnis. Die Fragen bestehen aus den Worten der Folien; für andere bräuchte ich ein Sprachmodell.',
      'Il test si trova alla fine della presentazione, con {{asked}} domanda/e. La avvii per rispondere: una risposta sbagliata porta alla diapositiva che la spiega, e il risultato arriva alla fine. Le domande sono fatte con le parole delle diapositive; per altre mi servirebbe un modello linguistico.',
      'El test está al final de la presentación, con {{asked}} pregunta(s). Reprodúzcala para responder: una respuesta equivocada lleva a la diapositiva que la explica, y el resultado llega al final. Las preguntas están hechas con las palabras de las diapositivas; para otras necesitaría un modelo de lenguaje.',
      'O teste está no fim da apresentação, com {{asked}} pergunta(s). Reproduza-a para responder: uma resposta errada leva ao diapositivo que a explica, e o resultado aparece no fim. As perguntas são feitas com as palavras dos diapositivos; para outras precisaria de um modelo de linguagem.',
    ),
  },
  {
    does: 'say',
    unless: 'asked',
    words: words(
      'Je n’ai pas pu écrire de test : les diapositives en disent trop peu, ou la présentation ne peut pas être modifiée en ce moment.',
      'I couldn’t write a test: the slides say too little, or the presentation can’t be changed right now.',
      'Ich konnte keinen Test schreiben: Die Folien sagen zu wenig, oder die Präsentation lässt sich gerade nicht ändern.',
      'Non ho potuto scrivere un test: le diapositive dicono troppo poco, oppure la presentazione non si può modificare in questo momento.',
      'No he podido escribir un test: las diapositivas dicen muy poco, o la presentación no se puede cambiar en este momento.',
      'Não consegui escrever um teste: os diapositivos dizem muito pouco, ou a apresentação não pode ser alterada neste momento.',
    ),
  },
];

/** Makes a test out of a deck that is open beside the conversation. */
export const deckTest: Scenario = {
  name: 'deckTest',
  title: 'Writes a test about the slides of a deck',
  suits: ({ open, plain }) => open === 'dvp' && asksForTest(plain),
  steps: testSteps,
};
