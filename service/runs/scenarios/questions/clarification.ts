/*
 * Puts three questions to the person in a single step and then repeats the chosen audience and
 * topics in one sentence. The answers travel by name: the step stores them under its answer name,
 * and the closing sentence picks them up through placeholders built from that name and a
 * question's id. Unlike the questions that ask for a yes, this one has no branch for a refusal, so
 * the closing step carries no condition.
 */
import type { Scenario } from '../../../area/scenario.ts';

/**
 * The placeholders join the answer name and the question id with an underscore: answer 'lesson'
 * and id 'level' give {{lesson_level}}, and id 'topics' gives {{lesson_topics}}. Renaming the
 * answer or one of these ids means changing the closing sentence in all six languages. The first
 * question takes one option, the second several, and both are required. The third offers no
 * options and may be left out, which is why the closing sentence does not mention it: a
 * placeholder for it could have nothing to show.
 */
export const clarification: Scenario = {
  name: 'askQuestions',
  title: 'Asks three questions, one after the other',
  steps: [
    {
      does: 'ask',
      answer: 'lesson',
      words: {
        en: 'Has some questions',
        fr: 'A des questions',
        de: 'Hat Fragen',
        it: 'Ha delle domande',
        es: 'Tiene preguntas',
        pt: 'Tem perguntas',
      },
      payload: {
        type: 'clarification',
        questions: [
          {
            id: 'level',
            question: {
              en: 'Whom is the lesson for?',
              fr: 'Pour qui est la leçon ?',
              de: 'Für wen ist die Lektion?',
              it: 'Per chi è la lezione?',
              es: '¿Para quién es la lección?',
              pt: 'Para quem é a lição?',
            },
            options: [
              {
                en: 'Children',
                fr: 'Des enfants',
                de: 'Kinder',
                it: 'Bambini',
                es: 'Niños',
                pt: 'Crianças',
              },
              {
                en: 'Adults',
                fr: 'Des adultes',
                de: 'Erwachsene',
                it: 'Adulti',
                es: 'Adultos',
                pt: 'Adultos',
              },
            ],
            multiple: false,
            required: true,
          },
          {
            id: 'topics',
            question: {
              en: 'What should it cover?',
              fr: 'De quoi doit-elle parler ?',
              de: 'Worum soll es gehen?',
              it: 'Di che cosa deve parlare?',
              es: '¿De qué tiene que tratar?',
              pt: 'De que deve tratar?',
            },
            options: [
              {
                en: 'The Moon',
                fr: 'La Lune',
                de: 'Der Mond',
                it: 'La Luna',
                es: 'La Luna',
                pt: 'A Lua',
              },
              {
                en: 'Harbours',
                fr: 'Les ports',
                de: 'Häfen',
                it: 'I porti',
                es: 'Los puertos',
                pt: 'Os portos',
              },
              {
                en: 'Fishing',
                fr: 'La pêche',
                de: 'Fischerei',
                it: 'La pesca',
                es: 'La pesca',
                pt: 'A pesca',
              },
            ],
            multiple: true,
            required: true,
          },
          {
            id: 'wish',
            question: {
              en: 'Is there anything you would like in it?',
              fr: 'Avez-vous un souhait particulier ?',
              de: 'Haben Sie einen besonderen Wunsch?',
              it: 'Hai un desiderio particolare?',
              es: '¿Quieres algo en especial?',
              pt: 'Tem algum desejo especial?',
            },
            options: [],
            multiple: false,
            required: false,
          },
        ],
      },
    },
    {
      does: 'say',
      words: {
        en: 'So this is the lesson: {{lesson_level}}; {{lesson_topics}}.',
        fr: 'La leçon sera donc : {{lesson_level}} ; {{lesson_topics}}.',
        de: 'Das wird also die Lektion: {{lesson_level}}; {{lesson_topics}}.',
        it: 'La lezione sarà dunque: {{lesson_level}}; {{lesson_topics}}.',
        es: 'La lección será entonces: {{lesson_level}}; {{lesson_topics}}.',
        pt: 'A lição será então: {{lesson_level}}; {{lesson_topics}}.',
      },
    },
  ],
};
