/*
 * Shows a plan and asks whether to follow it, then says one of two closing sentences. The plan is
 * there to be looked at: after a yes no step carries it out, which suits the shared sentence that
 * nothing outside the conversation has changed.
 */
import type { Scenario } from '../../../area/scenario.ts';
import { AGREED, REFUSED } from './closings.ts';

/**
 * The plan is described twice, and nothing in the code keeps the two in step: the summary is one
 * text with a line break between its three lines, and the nodes are three entries with titles of
 * their own. Whoever adds a stage has to add a line to the summary in each of the six languages
 * and a node with its own id. A node may do without a skillId, as the last one does. The token
 * estimate is a fixed number and does not follow from the nodes.
 */
export const planQuestion: Scenario = {
  name: 'askPlan',
  title: 'Asks whether it may follow a plan',
  steps: [
    {
      does: 'ask',
      answer: 'agreed',
      words: {
        en: 'Proposes a plan',
        fr: 'Propose un plan',
        de: 'Schlägt einen Plan vor',
        it: 'Propone un piano',
        es: 'Propone un plan',
        pt: 'Propõe um plano',
      },
      payload: {
        type: 'plan_proposal',
        planSummary: {
          en: 'Read three tide tables\nCompare the times of three harbours\nWrite a page about each harbour',
          fr: 'Lire trois tables des marées\nComparer les heures de trois ports\nÉcrire une page par port',
          de: 'Drei Gezeitentafeln lesen\nDie Zeiten von drei Häfen vergleichen\nZu jedem Hafen eine Seite schreiben',
          it: 'Leggere tre tavole delle maree\nConfrontare gli orari di tre porti\nScrivere una pagina per ogni porto',
          es: 'Leer tres tablas de mareas\nComparar las horas de tres puertos\nEscribir una página sobre cada puerto',
          pt: 'Ler três tabelas de marés\nComparar as horas de três portos\nEscrever uma página sobre cada porto',
        },
        nodes: [
          {
            id: 'read',
            title: {
              en: 'Collect the tables',
              fr: 'Rassembler les tables',
              de: 'Tafeln zusammentragen',
              it: 'Raccogliere le tavole',
              es: 'Reunir las tablas',
              pt: 'Reunir as tabelas',
            },
            skillId: 'research',
          },
          {
            id: 'compare',
            title: {
              en: 'Compare the times',
              fr: 'Comparer les heures',
              de: 'Zeiten vergleichen',
              it: 'Confrontare gli orari',
              es: 'Comparar las horas',
              pt: 'Comparar as horas',
            },
            skillId: 'analysis',
          },
          {
            id: 'write',
            title: {
              en: 'Write the pages',
              fr: 'Écrire les pages',
              de: 'Seiten schreiben',
              it: 'Scrivere le pagine',
              es: 'Escribir las páginas',
              pt: 'Escrever as páginas',
            },
          },
        ],
        estimatedTokens: 48_000,
      },
    },
    { does: 'say', when: 'agreed', words: AGREED },
    { does: 'say', unless: 'agreed', words: REFUSED },
  ],
};
