import type { Words } from '../../area/scenario.ts';

export const TEXT: Words = {
  fr: '**{{name}}** : {{words}} {{n:mot|mots}} sur {{lines}} {{m:ligne|lignes}}',
  en: '**{{name}}**: {{words}} {{n:word|words}} in {{lines}} {{m:line|lines}}',
  de: '**{{name}}**: {{words}} {{n:Wort|Wörter}} in {{lines}} {{m:Zeile|Zeilen}}',
  it: '**{{name}}**: {{words}} {{n:parola|parole}} in {{lines}} {{m:riga|righe}}',
  es: '**{{name}}**: {{words}} {{n:palabra|palabras}} en {{lines}} {{m:línea|líneas}}',
  pt: '**{{name}}**: {{words}} {{n:palavra|palavras}} em {{lines}} {{m:linha|linhas}}',
};

export const NO_HEADINGS: Words = {
  fr: 'Aucun titre',
  en: 'No headings',
  de: 'Keine Überschriften',
  it: 'Nessun titolo',
  es: 'Sin títulos',
  pt: 'Sem títulos',
};

export const MORE_HEADINGS: Words = {
  fr: '{{n}} {{n:autre titre|autres titres}}',
  en: '{{n}} more {{n:heading|headings}}',
  de: '{{n}} weitere {{n:Überschrift|Überschriften}}',
  it: '{{n}} {{n:altro titolo|altri titoli}}',
  es: '{{n}} {{n:título|títulos}} más',
  pt: 'mais {{n}} {{n:título|títulos}}',
};

/** What a document has, by the kind of its parts. */
export const PARTS: Readonly<Record<'page' | 'slide' | 'sheet', Words>> = {
  page: {
    fr: '**{{name}}** : {{words}} {{m:mot|mots}} sur {{n}} {{n:page|pages}}',
    en: '**{{name}}**: {{words}} {{m:word|words}} on {{n}} {{n:page|pages}}',
    de: '**{{name}}**: {{words}} {{m:Wort|Wörter}} auf {{n}} {{n:Seite|Seiten}}',
    it: '**{{name}}**: {{words}} {{m:parola|parole}} in {{n}} {{n:pagina|pagine}}',
    es: '**{{name}}**: {{words}} {{m:palabra|palabras}} en {{n}} {{n:página|páginas}}',
    pt: '**{{name}}**: {{words}} {{m:palavra|palavras}} em {{n}} {{n:página|páginas}}',
  },
  slide: {
    fr: '**{{name}}** : {{n}} {{n:diapositive|diapositives}}',
    en: '**{{name}}**: {{n}} {{n:slide|slides}}',
    de: '**{{name}}**: {{n}} {{n:Folie|Folien}}',
    it: '**{{name}}**: {{n}} {{n:diapositiva|diapositive}}',
    es: '**{{name}}**: {{n}} {{n:diapositiva|diapositivas}}',
    pt: '**{{name}}**: {{n}} {{n:diapositivo|diapositivos}}',
  },
  sheet: {
    fr: '**{{name}}** : {{n}} {{n:feuille|feuilles}}',
    en: '**{{name}}**: {{n}} {{n:sheet|sheets}}',
    de: '**{{name}}**: {{n}} {{n:Tabelle|Tabellen}}',
    it: '**{{name}}**: {{n}} {{n:foglio|fogli}}',
    es: '**{{name}}**: {{n}} {{n:hoja|hojas}}',
    pt: '**{{name}}**: {{n}} {{n:folha|folhas}}',
  },
};

/** Of a sheet. */
export const ROWS: Words = {
  fr: '{{title}} : {{rows}} {{n:ligne|lignes}}',
  en: '{{title}}: {{rows}} {{n:row|rows}}',
  de: '{{title}}: {{rows}} {{n:Zeile|Zeilen}}',
  it: '{{title}}: {{rows}} {{n:riga|righe}}',
  es: '{{title}}: {{rows}} {{n:fila|filas}}',
  pt: '{{title}}: {{rows}} {{n:linha|linhas}}',
};

export const FILM: Words = {
  fr: '**{{name}}** : une vidéo de {{length}} min, {{width}} × {{height}} pixels',
  en: '**{{name}}**: a film of {{length}} min, {{width}} × {{height}} pixels',
  de: '**{{name}}**: ein Film von {{length}} min, {{width}} × {{height}} Pixel',
  it: '**{{name}}**: un video di {{length}} min, {{width}} × {{height}} pixel',
  es: '**{{name}}**: un vídeo de {{length}} min, {{width}} × {{height}} píxeles',
  pt: '**{{name}}**: um vídeo de {{length}} min, {{width}} × {{height}} píxeis',
};

export const SOUND: Words = {
  fr: '**{{name}}** : un enregistrement sonore de {{length}} min',
  en: '**{{name}}**: a sound recording of {{length}} min',
  de: '**{{name}}**: eine Tonaufnahme von {{length}} min',
  it: '**{{name}}**: una registrazione audio di {{length}} min',
  es: '**{{name}}**: una grabación de sonido de {{length}} min',
  pt: '**{{name}}**: uma gravação de som de {{length}} min',
};

export const SLIDE: Words = {
  fr: 'Diapositive {{n}}',
  en: 'Slide {{n}}',
  de: 'Folie {{n}}',
  it: 'Diapositiva {{n}}',
  es: 'Diapositiva {{n}}',
  pt: 'Diapositivo {{n}}',
};

export const MORE_PARTS: Readonly<Record<'slide' | 'sheet', Words>> = {
  slide: {
    fr: '{{n}} {{n:autre diapositive|autres diapositives}}',
    en: '{{n}} more {{n:slide|slides}}',
    de: '{{n}} weitere {{n:Folie|Folien}}',
    it: '{{n}} {{n:altra diapositiva|altre diapositive}}',
    es: '{{n}} {{n:diapositiva|diapositivas}} más',
    pt: 'mais {{n}} {{n:diapositivo|diapositivos}}',
  },
  sheet: {
    fr: '{{n}} {{n:autre feuille|autres feuilles}}',
    en: '{{n}} more {{n:sheet|sheets}}',
    de: '{{n}} weitere {{n:Tabelle|Tabellen}}',
    it: '{{n}} {{n:altro foglio|altri fogli}}',
    es: '{{n}} {{n:hoja|hojas}} más',
    pt: 'mais {{n}} {{n:folha|folhas}}',
  },
};

export const TAKEN: Words = {
  fr: '**{{name}}** : {{width}} × {{height}} pixels, prise le {{day}} à {{time}}',
  en: '**{{name}}**: {{width}} × {{height}} pixels, taken on {{day}} at {{time}}',
  de: '**{{name}}**: {{width}} × {{height}} Pixel, aufgenommen am {{day}} um {{time}}',
  it: '**{{name}}**: {{width}} × {{height}} pixel, scattata il {{day}} alle {{time}}',
  es: '**{{name}}**: {{width}} × {{height}} píxeles, tomada el {{day}} a las {{time}}',
  pt: '**{{name}}**: {{width}} × {{height}} píxeis, tirada em {{day}} às {{time}}',
};

export const UNDATED: Words = {
  fr: '**{{name}}** : {{width}} × {{height}} pixels, sans date de prise de vue',
  en: '**{{name}}**: {{width}} × {{height}} pixels; it doesn’t say when it was taken',
  de: '**{{name}}**: {{width}} × {{height}} Pixel, ohne Aufnahmedatum',
  it: '**{{name}}**: {{width}} × {{height}} pixel, senza data di scatto',
  es: '**{{name}}**: {{width}} × {{height}} píxeles, sin fecha de la toma',
  pt: '**{{name}}**: {{width}} × {{height}} píxeis, sem data de captura',
};

export const MISSING: Words = {
  fr: 'Il n’y a pas de fichier {{name}}.',
  en: 'There is no file {{name}}.',
  de: 'Es gibt keine Datei {{name}}.',
  it: 'Non c’è nessun file {{name}}.',
  es: 'No hay ningún archivo {{name}}.',
  pt: 'Não há nenhum ficheiro {{name}}.',
};

/** From here on why a file gives nothing: its row in the feed says so too, without bold letters. */
export const OTHER_KIND: Words = {
  fr: '{{name}} : je ne peux pas lire ce type de fichier',
  en: '{{name}}: I can’t read this kind of file',
  de: '{{name}}: Diese Art von Datei kann ich nicht lesen',
  it: '{{name}}: non so leggere questo tipo di file',
  es: '{{name}}: no puedo leer este tipo de archivo',
  pt: '{{name}}: não consigo ler este tipo de ficheiro',
};

export const TOO_LARGE: Words = {
  fr: '{{name}} : {{size}}, c’est trop pour moi ; je lis des fichiers jusqu’à {{most}}',
  en: '{{name}}: {{size}} is too much for me; I read files of up to {{most}}',
  de: '{{name}}: {{size}} sind mir zu viel; ich lese Dateien bis {{most}}',
  it: '{{name}}: {{size}} sono troppi per me; leggo file fino a {{most}}',
  es: '{{name}}: {{size}} es demasiado para mí; leo archivos de hasta {{most}}',
  pt: '{{name}}: {{size}} é demasiado para mim; leio ficheiros até {{most}}',
};

export const BROKEN: Words = {
  fr: '{{name}} : son contenu est illisible, le fichier semble abîmé',
  en: '{{name}}: I can’t make out what is in it; the file seems to be damaged',
  de: '{{name}}: Der Inhalt ist unlesbar, die Datei scheint beschädigt zu sein',
  it: '{{name}}: il contenuto è illeggibile, il file sembra danneggiato',
  es: '{{name}}: el contenido es ilegible, el archivo parece dañado',
  pt: '{{name}}: o conteúdo é ilegível, o ficheiro parece danificado',
};

export const PROTECTED: Words = {
  fr: '{{name}} : le fichier est protégé par un mot de passe',
  en: '{{name}}: the file is protected by a password',
  de: '{{name}}: Die Datei ist durch ein Passwort geschützt',
  it: '{{name}}: il file è protetto da una password',
  es: '{{name}}: el archivo está protegido con una contraseña',
  pt: '{{name}}: o ficheiro está protegido por uma palavra-passe',
};

export const NO_TEXT: Words = {
  fr: '{{name}} : il n’y a pas de texte, les pages sont peut-être des images',
  en: '{{name}}: there is no text in it; its pages may be pictures',
  de: '{{name}}: Darin steht kein Text, die Seiten sind vielleicht Bilder',
  it: '{{name}}: non contiene testo, le pagine sono forse immagini',
  es: '{{name}}: no contiene texto; puede que sus páginas sean imágenes',
  pt: '{{name}}: não contém texto; as páginas talvez sejam imagens',
};

export const EMPTY: Words = {
  fr: '{{name}} : le fichier est vide',
  en: '{{name}}: the file is empty',
  de: '{{name}}: Die Datei ist leer',
  it: '{{name}}: il file è vuoto',
  es: '{{name}}: el archivo está vacío',
  pt: '{{name}}: o ficheiro está vazio',
};
