import type { Skill } from '../../area/skill.ts';

export const webPageSkill: Skill = {
  id: 'webPage',
  domain: 'engineering',
  version: '1.0',
  name: {
    fr: 'Page web',
    en: 'Web page',
    de: 'Webseite',
    it: 'Pagina web',
    es: 'Página web',
    pt: 'Página web',
  },
  description: {
    fr: 'Crée une page web d’un seul fichier, lisible sur téléphone comme sur grand écran.',
    en: 'Makes a web page in a single file that reads well on phones and wide screens.',
    de: 'Erstellt eine Webseite in einer einzigen Datei, gut lesbar am Telefon und am grossen Bildschirm.',
    it: 'Crea una pagina web in un solo file, leggibile sul telefono e sugli schermi grandi.',
    es: 'Crea una página web en un solo archivo, legible en el teléfono y en pantallas grandes.',
    pt: 'Cria uma página web num só ficheiro, legível no telemóvel e em ecrãs grandes.',
  },
  use: {
    fr: 'Quand vous voulez annoncer ou présenter quelque chose sur le web.',
    en: 'For announcing or presenting something on the web.',
    de: 'Wenn Sie im Web etwas ankündigen oder vorstellen möchten.',
    it: 'Quando vuoi annunciare o presentare qualcosa sul web.',
    es: 'Cuando quieres anunciar o presentar algo en la web.',
    pt: 'Quando se quer anunciar ou apresentar algo na web.',
  },
  tools: ['ask_user_question', 'write', 'edit', 'bash'],
  text: `1. Know what visitors come for: mostly what, where, when and whom to ask. That stands at the top.
2. Write one HTML file that loads nothing from elsewhere: styles inside, no scripts unless the page needs them.
3. Set the language, a title, a description and the viewport. Use headings in their order, real links and buttons, and texts for pictures.
4. One column on phones, lines of at most 70 letters on wide screens, colours that also hold at night (prefers-color-scheme), and enough contrast.
5. Invent no dates, places or prices: leave a gap in [square brackets], and name it in your answer.
6. Read the file again before you hand it over. Later wishes change this file; they do not start a new one.`,
};
