import type { Request, Scenario } from '../../area/scenario.ts';

const LOOKS =
  /(?<!\p{L})(find|search|look for|such\p{L}*|finden|cherch\p{L}*|trouv\p{L}*|cerc\p{L}*|trov\p{L}*|busc\p{L}*|encuentr\p{L}*|procur\p{L}*|encontr\p{L}*)(?!\p{L})/u;
const LIBRARY =
  /(?<!\p{L})(my files?|(in )?(my|the) library|meine[nmr]? (datei\p{L}*|dokument\p{L}*|bibliothek)|(der|meiner) bibliothek|mes (fichiers|documents)|(la|ma) bibliotheque|(i )?miei (file|documenti)|(nella|la|mia) (mia )?biblioteca|mis (archivos|documentos)|(mi|la) biblioteca|(os )?meus (ficheiros|documentos)|(na|a minha) biblioteca)(?!\p{L})/u;

/** The longest word says most; the library is where it looks, not what it looks for. */
function wantedIn({ plain }: Request): string {
  const words = plain.replace(LIBRARY, ' ').match(/\p{L}+/gu) ?? [];
  const others = words.filter((word) => !LOOKS.test(word));
  return others.toSorted((one, other) => other.length - one.length)[0] ?? '';
}

/** Finds files as a person who asks a colleague for them. */
export const findFile: Scenario = {
  name: 'findFile',
  title: 'Finds a file in the library',
  suits: (request) =>
    LOOKS.test(request.plain) && LIBRARY.test(request.plain) && wantedIn(request).length > 2,
  reads: (request) => ({ wanted: wantedIn(request) }),
  steps: [
    {
      does: 'use',
      tool: 'search_library',
      keeps: 'found',
      words: {
        en: 'Searches the library',
        fr: 'Cherche dans la bibliothèque',
        de: 'Sucht in der Bibliothek',
        it: 'Cerca nella biblioteca',
        es: 'Busca en la biblioteca',
        pt: 'Procura na biblioteca',
      },
      with: { query: '{{wanted}}' },
    },
    {
      does: 'say',
      when: 'found',
      words: {
        en: 'This is what I found for “{{wanted}}”:\n\n{{found}}',
        fr: 'Voici ce que j’ai trouvé pour « {{wanted}} » :\n\n{{found}}',
        de: 'Das habe ich zu «{{wanted}}» gefunden:\n\n{{found}}',
        it: 'Ecco che cosa ho trovato per «{{wanted}}»:\n\n{{found}}',
        es: 'Esto es lo que he encontrado para «{{wanted}}»:\n\n{{found}}',
        pt: 'Encontrei isto para «{{wanted}}»:\n\n{{found}}',
      },
    },
    {
      does: 'say',
      unless: 'found',
      words: {
        en: 'No file in your library has the word “{{wanted}}”. Perhaps another word stands in it?',
        fr: 'Aucun fichier de votre bibliothèque ne contient « {{wanted}} ». Un autre mot, peut-être ?',
        de: 'In Ihrer Bibliothek steht «{{wanted}}» in keiner Datei. Vielleicht ein anderes Wort?',
        it: 'Nessun file della biblioteca contiene «{{wanted}}». Forse un’altra parola?',
        es: 'Ningún archivo de la biblioteca contiene «{{wanted}}». ¿Quizá otra palabra?',
        pt: 'Nenhum ficheiro da biblioteca contém «{{wanted}}». Talvez outra palavra?',
      },
    },
  ],
};
