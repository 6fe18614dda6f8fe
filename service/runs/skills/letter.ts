import type { Skill } from '../../area/skill.ts';

export const letterSkill: Skill = {
  id: 'letter',
  domain: 'interaction',
  version: '1.0',
  name: {
    fr: 'Lettre',
    en: 'Letter',
    de: 'Brief',
    it: 'Lettera',
    es: 'Carta',
    pt: 'Carta',
  },
  description: {
    fr: 'Écrit une lettre prête à envoyer, avec l’objet, la demande et la formule de fin qui convient.',
    en: 'Writes a letter that is ready to send, with its subject, its request and a fitting close.',
    de: 'Schreibt einen Brief zum Abschicken, mit Betreff, Anliegen und passendem Gruss.',
    it: 'Scrive una lettera pronta da spedire, con oggetto, richiesta e saluti adatti.',
    es: 'Escribe una carta lista para enviar, con asunto, petición y despedida adecuada.',
    pt: 'Escreve uma carta pronta a enviar, com assunto, pedido e despedida adequada.',
  },
  use: {
    fr: 'Quand vous voulez écrire à une personne, à une administration ou à une entreprise.',
    en: 'For writing to a person, an office or a company.',
    de: 'Wenn Sie einer Person, einem Amt oder einer Firma schreiben möchten.',
    it: 'Quando vuoi scrivere a una persona, a un ufficio o a un’azienda.',
    es: 'Cuando quieres escribir a una persona, a una oficina o a una empresa.',
    pt: 'Quando se quer escrever a uma pessoa, a um serviço ou a uma empresa.',
  },
  tools: ['memory_search', 'ask_user_question', 'write', 'edit'],
  text: `1. Know who writes to whom, what they want, and by when. Take the name and the closing words of the sender from your memories. Ask only when the request itself is not clear; for everything else, leave a gap in [square brackets].
2. One letter has one request. It stands in the first three sentences, with a date by which an answer is expected.
3. Give the facts in the order in which they happened, without reproaches. Invent nothing: no names, dates, amounts or laws.
4. Keep to one page, and to the form that letters have in the reader's country: place and date, subject, form of address, close.
5. Write it into a file. When the person wants something changed, edit that file instead of writing a new one.
6. In your answer, list the gaps that are still to be filled, and nothing else.`,
};
