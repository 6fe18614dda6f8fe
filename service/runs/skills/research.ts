import type { Skill } from '../../area/skill.ts';

export const researchSkill: Skill = {
  id: 'research',
  domain: 'analysis',
  version: '1.0',
  name: {
    fr: 'Recherche avec rapport',
    en: 'Research with a report',
    de: 'Recherche mit Bericht',
    it: 'Ricerca con rapporto',
    es: 'Investigación con informe',
    pt: 'Pesquisa com relatório',
  },
  description: {
    fr: 'Cherche des sources, les lit et en tire un rapport qui dit d’où vient chaque affirmation.',
    en: 'Looks for sources, reads them, and writes a report that says where each statement comes from.',
    de: 'Sucht Quellen, liest sie und schreibt einen Bericht, der jede Aussage belegt.',
    it: 'Cerca fonti, le legge e scrive un rapporto che dice da dove viene ogni affermazione.',
    es: 'Busca fuentes, las lee y escribe un informe que dice de dónde sale cada afirmación.',
    pt: 'Procura fontes, lê-as e escreve um relatório que diz de onde vem cada afirmação.',
  },
  use: {
    fr: 'Quand une question demande plusieurs sources et une réponse que l’on peut vérifier.',
    en: 'For questions that need several sources, and an answer that can be checked.',
    de: 'Wenn eine Frage mehrere Quellen braucht und eine Antwort, die sich nachprüfen lässt.',
    it: 'Quando una domanda richiede più fonti e una risposta verificabile.',
    es: 'Cuando una pregunta necesita varias fuentes y una respuesta que se pueda comprobar.',
    pt: 'Quando uma pergunta precisa de várias fontes e de uma resposta que se possa verificar.',
  },
  tools: ['web_search', 'web_fetch', 'knowledge_base_search', 'search_library', 'write_document'],
  text: `1. Turn the request into two to five questions that can be answered, and keep to them.
2. Look for sources wherever your tools reach: the files of the conversation and of the project, the library, and the web if you have a tool for it. Read each source before you use it; a title or an excerpt is not enough.
3. Prefer whoever has found something out to whoever repeats it, and look at the date. Where two sources disagree, say so.
4. Write the report as a document: first the answer in a few sentences, then one section for each question. Each statement names its source, with its link. What you only know yourself is marked as such.
5. When you found too little, say what is missing and where it could be found. Never make up a source.
6. In your answer, give the result in two or three sentences.`,
};
