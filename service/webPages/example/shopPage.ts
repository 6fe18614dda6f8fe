import { drawsPicture } from '../../area/drawsPicture.ts';
import type { Scenario } from '../../area/scenario.ts';
import { words } from '../../area/words.ts';
import { asksForNewWork } from '../../runs/request.ts';
import { DOOR, SHELF, SHOP_FILES } from './shopFiles.ts';
import { DOOR_PICTURE, SHELF_PICTURE } from './shopPictures.ts';

// All in plain letters.

const PAGE =
  /(?<!\p{L})(web ?(page|site|seite)|homepage|page|site|seite|pagina|sito|sitio)(?!\p{L})/u;
const FOR_SHOP =
  /(?<!\p{L})(shop|store|bakery|boutique|magasin|boulangerie|\p{L}*laden|\p{L}*geschaft|backerei|negozio|panetteria|panificio|tienda|panaderia|loja|padaria)(?!\p{L})/u;

/** Makes the page of a shop while the person looks on. */
export const shopPage: Scenario = {
  name: 'shopPage',
  title: 'Makes the web page of a shop, with styles, a script and pictures',
  suits: (request) =>
    asksForNewWork(request) && PAGE.test(request.plain) && FOR_SHOP.test(request.plain),
  steps: [
    {
      does: 'think',
      words: words(
        'Une page pour un magasin : ce qu’on y trouve, de quoi en avoir envie, et où c’est. Les prix sont dans un fichier à part, pour que l’on puisse les changer sans toucher à la page.',
        'A page for a shop: what there is, something to make people want it, and where to find it. The prices stand in a file of their own, so that they can be changed without touching the page.',
        'Eine Seite für einen Laden: was es gibt, was Lust darauf macht und wo man es findet. Die Preise stehen in einer eigenen Datei, damit man sie ändern kann, ohne die Seite anzufassen.',
        'Una pagina per un negozio: che cosa c’è, che cosa ne fa venire voglia e dove si trova. I prezzi stanno in un file a parte, così si cambiano senza toccare la pagina.',
        'Una página para una tienda: qué hay, algo que dé ganas de ir y dónde está. Los precios están en un archivo aparte, para poder cambiarlos sin tocar la página.',
        'Uma página para uma loja: o que há, algo que dê vontade de ir e onde fica. Os preços estão num ficheiro à parte, para poderem mudar sem tocar na página.',
      ),
    },
    drawsPicture(DOOR, DOOR_PICTURE),
    drawsPicture(SHELF, SHELF_PICTURE),
    {
      does: 'use',
      tool: 'make_web_page',
      words: words(
        'Construit la page',
        'Builds the page',
        'Baut die Seite',
        'Costruisce la pagina',
        'Construye la página',
        'Constrói a página',
      ),
      with: { title: '{{title}}', files: SHOP_FILES, pictures: [DOOR, SHELF] },
    },
    {
      does: 'say',
      words: words(
        'La page est prête : **{{title}}**. C’est un exemple écrit d’avance ; ce que vous seul savez se trouve entre [crochets]. Ouvrez-la pour changer un texte dans l’image même, ou demandez-moi d’ajouter les heures d’ouverture.',
        'The page is ready: **{{title}}**. It is a written example; what only you know stands in [brackets]. Open it to change a text right in the picture of the page, or ask me to add the opening hours.',
        'Die Seite ist bereit: **{{title}}**. Sie ist ein geschriebenes Beispiel; was nur Sie wissen, steht in [Klammern]. Öffnen Sie sie, um einen Text direkt im Bild der Seite zu ändern, oder bitten Sie mich, die Öffnungszeiten zu ergänzen.',
        'La pagina è pronta: **{{title}}**. È un esempio già scritto; quello che sai solo tu sta tra [parentesi]. Aprila per cambiare un testo direttamente nell’immagine della pagina, o chiedimi di aggiungere gli orari di apertura.',
        'La página está lista: **{{title}}**. Es un ejemplo ya escrito; lo que solo tú sabes está entre [corchetes]. Ábrela para cambiar un texto en la propia imagen de la página, o pídeme que añada el horario.',
        'A página está pronta: **{{title}}**. É um exemplo já escrito; o que falta saber está entre [parênteses]. Com ela aberta, pode mudar-se um texto na própria imagem da página, ou pedir-me que acrescente o horário.',
      ),
    },
  ],
};
