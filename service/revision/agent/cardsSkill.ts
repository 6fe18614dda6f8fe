import type { Skill } from '../../area/skill.ts';
import { words } from '../../area/words.ts';

export const cardsSkill: Skill = {
  id: 'revisionCards',
  domain: 'production',
  version: '1.0',
  name: words(
    'Cartes de révision',
    'Revision cards',
    'Lernkarten',
    'Carte di ripasso',
    'Tarjetas de repaso',
    'Cartões de revisão',
  ),
  description: words(
    'Fait d’un texte des cartes qui reviennent juste avant qu’on les oublie.',
    'Makes cards of a text, which come back just before they are forgotten.',
    'Macht aus einem Text Karten, die wiederkommen, kurz bevor man sie vergisst.',
    'Ricava da un testo carte che tornano poco prima di essere dimenticate.',
    'Saca de un texto tarjetas que vuelven justo antes de olvidarlas.',
    'Tira de um texto cartões que voltam pouco antes de serem esquecidos.',
  ),
  use: words(
    'Quand vous voulez retenir ce que dit un texte ou un fichier.',
    'For remembering what a text or a file says.',
    'Wenn Sie behalten möchten, was in einem Text oder einer Datei steht.',
    'Quando vuoi ricordare quello che dice un testo o un file.',
    'Cuando quieres recordar lo que dice un texto o un archivo.',
    'Quando se quer reter o que diz um texto ou um ficheiro.',
  ),
  tools: ['read_cards', 'cards_write'],
  text: `1. Read the source first. Ask what matters in it, not what is easy to ask: one fact or idea a card, in words that can be understood without the source.
2. Write 8 to 20 cards for a chapter, of several kinds. What can be typed in a word becomes a gap, what is easily mixed up a choice with mistakes that people really make.
3. Each card names its source: "source": {"title": the file or document, "locator": its heading or page}. Cards without one stand on nothing.
4. To change a deck, read its cards first. A card that you send with its "id" takes the place of that one, and what the person has learnt of it stays; without an id it is new.
5. For a new version, compare the cards with the newer file: change what has changed, remove what no longer holds, add what is new, and leave the others alone.
6. In your answer, link to the deck and say in a sentence what changed. Do not repeat the cards.

A card is {"kind", "front", "back", "body", "competence", "tags", "source"}. “competence” is the idea that it trains, the same for cards that belong together. “back” explains, and is read after the answer. By kind:
- basic: no body; “back” is the answer, which people judge themselves
- cloze: the front has gaps as {{1}}, {{2}} in their order; body {"blanks": [{"answers": ["all that is right"]}]}
- mcq: body {"choices": [{"text", "correct": true, "why"}]}; several can be right
- matching: body {"pairs": [{"left", "right"}]}
- sequence: body {"items": ["in the right order"]}`,
};
