import type { Words } from '../../area/scenario.ts';

export const CLEANED: Words = {
  fr: 'Le tableau nettoyé est dans `{{path}}` : {{count}} {{n:ligne|lignes}}.',
  en: 'The cleaned table is in `{{path}}`: {{count}} {{n:row|rows}}.',
  de: 'Die bereinigte Tabelle liegt in `{{path}}`: {{count}} {{n:Zeile|Zeilen}}.',
  it: 'La tabella ripulita è in `{{path}}`: {{count}} {{n:riga|righe}}.',
  es: 'La tabla limpia está en `{{path}}`: {{count}} {{n:fila|filas}}.',
  pt: 'A tabela limpa está em `{{path}}`: {{count}} {{n:linha|linhas}}.',
};

export const LEFT_OUT: Words = {
  fr: '{{count}} {{n:ligne en double n’y est plus|lignes en double n’y sont plus}}.',
  en: '{{count}} {{n:double row is|double rows are}} left out.',
  de: '{{count}} {{n:doppelte Zeile fehlt|doppelte Zeilen fehlen}} darin.',
  it: '{{count}} {{n:riga doppia è stata tolta|righe doppie sono state tolte}}.',
  es: '{{count}} {{n:fila repetida se ha quitado|filas repetidas se han quitado}}.',
  pt: '{{count}} {{n:linha repetida foi retirada|linhas repetidas foram retiradas}}.',
};

export const CHANGED: Words = {
  fr: '{{count}} {{n:cellule a|cellules ont}} une forme plus simple : nombres sans séparateurs de milliers, dates comme 2026-04-03.',
  en: '{{count}} {{n:cell has|cells have}} a plainer form: numbers without marks between thousands, dates as 2026-04-03.',
  de: '{{count}} {{n:Zelle hat|Zellen haben}} eine einfachere Form: Zahlen ohne Tausendertrennzeichen, Daten wie 2026-04-03.',
  it: '{{count}} {{n:cella ha|celle hanno}} una forma più semplice: numeri senza separatori delle migliaia, date come 2026-04-03.',
  es: '{{count}} {{n:celda tiene|celdas tienen}} una forma más sencilla: números sin separadores de miles, fechas como 2026-04-03.',
  pt: '{{count}} {{n:célula tem|células têm}} uma forma mais simples: números sem separadores de milhares, datas como 2026-04-03.',
};

export const NO_PLACE: Words = {
  fr: 'Rien ne peut être écrit dans « {{path}} ».',
  en: 'Nothing can be written to “{{path}}”.',
  de: 'Nach „{{path}}“ kann nichts geschrieben werden.',
  it: 'Non si può scrivere nulla in «{{path}}».',
  es: 'No se puede escribir nada en «{{path}}».',
  pt: 'Não se pode escrever nada em «{{path}}».',
};

export const CHART: Words = {
  fr: 'Le graphique `{{name}}` montre : {{title}}.',
  en: 'The chart `{{name}}` shows: {{title}}.',
  de: 'Das Diagramm `{{name}}` zeigt: {{title}}.',
  it: 'Il grafico `{{name}}` mostra: {{title}}.',
  es: 'El gráfico `{{name}}` muestra: {{title}}.',
  pt: 'O gráfico `{{name}}` mostra: {{title}}.',
};

export const WITHOUT: Words = {
  fr: '{{count}} {{n:ligne incomplète n’y figure pas|lignes incomplètes n’y figurent pas}}.',
  en: '{{count}} {{n:incomplete row is|incomplete rows are}} not in it.',
  de: '{{count}} {{n:unvollständige Zeile fehlt|unvollständige Zeilen fehlen}} darin.',
  it: '{{count}} {{n:riga incompleta non vi compare|righe incomplete non vi compaiono}}.',
  es: '{{count}} {{n:fila incompleta no aparece|filas incompletas no aparecen}} en él.',
  pt: '{{count}} {{n:linha incompleta não aparece|linhas incompletas não aparecem}} nele.',
};

export const NO_CHART: Words = {
  fr: '**{{name}}** : il n’y a rien à dessiner dans ces colonnes',
  en: '**{{name}}**: there is nothing to draw in these columns',
  de: '**{{name}}**: In diesen Spalten gibt es nichts zu zeichnen',
  it: '**{{name}}**: in queste colonne non c’è nulla da disegnare',
  es: '**{{name}}**: en estas columnas no hay nada que dibujar',
  pt: '**{{name}}**: nestas colunas não há nada para desenhar',
};

export const BY: Words = {
  fr: '{{what}} par {{by}}',
  en: '{{what}} by {{by}}',
  de: '{{what}} nach {{by}}',
  it: '{{what}} per {{by}}',
  es: '{{what}} por {{by}}',
  pt: '{{what}} por {{by}}',
};

export const COUNT: Words = {
  fr: 'Nombre de lignes',
  en: 'Number of rows',
  de: 'Anzahl Zeilen',
  it: 'Numero di righe',
  es: 'Número de filas',
  pt: 'Número de linhas',
};

export const GROUPINGS: Readonly<Record<'day' | 'month' | 'year', Words>> = {
  day: { fr: 'jour', en: 'day', de: 'Tag', it: 'giorno', es: 'día', pt: 'dia' },
  month: { fr: 'mois', en: 'month', de: 'Monat', it: 'mese', es: 'mes', pt: 'mês' },
  year: { fr: 'année', en: 'year', de: 'Jahr', it: 'anno', es: 'año', pt: 'ano' },
};

export const OTHERS: Words = {
  fr: '{{n}} autres',
  en: '{{n}} others',
  de: '{{n}} weitere',
  it: 'altri {{n}}',
  es: 'otros {{n}}',
  pt: 'outros {{n}}',
};
