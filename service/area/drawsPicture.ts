import type { Step, Text } from './scenario.ts';

/** An agent writes a picture among the files of the conversation, for what it writes next. */
export const drawsPicture = (path: Text, text: Text): Step => ({
  does: 'use',
  tool: 'write',
  words: {
    en: 'Draws a picture for it',
    fr: 'Dessine une image',
    de: 'Zeichnet ein Bild dazu',
    it: 'Disegna un’immagine',
    es: 'Dibuja una imagen',
    pt: 'Desenha uma imagem',
  },
  with: { path, text },
});
