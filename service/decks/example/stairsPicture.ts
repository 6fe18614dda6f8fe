import type { Words } from '../../area/scenario.ts';

const FILLS = ['#dbe7ee', '#a9c6d6', '#2c6e91', '#1d3b53'];

/** Four steps, each higher than the one before. */
function draw(...steps: readonly [string, string, string, string]): string {
  const blocks = steps.map((step, at) => {
    const height = 110 + at * 90;
    const [x, y] = [at * 175, 400 - height];
    const ink = at < 2 ? '#1f2933' : '#fff';
    const block = `<rect x="${x}" y="${y}" width="167" height="${height}" rx="6" fill="${FILLS[at]}"/>`;
    const number = `<text x="${x + 14}" y="${y + 50}" font-size="38" font-weight="700" fill="${ink}">${at + 1}</text>`;
    return `${block}${number}<text x="${x + 14}" y="${y + 88}" font-size="26" fill="${ink}">${step}</text>`;
  });
  return `<svg xmlns="http://www.w3.org/2000/svg" width="692" height="400" font-family="Carlito, Inter, sans-serif"><rect width="692" height="400" fill="#fff"/>${blocks.join('')}</svg>\n`;
}

export const STAIRS: Words = {
  en: draw('Question', 'Sources', 'Comparison', 'Answer'),
  fr: draw('Question', 'Sources', 'Comparaison', 'Réponse'),
  de: draw('Frage', 'Quellen', 'Vergleich', 'Antwort'),
  it: draw('Domanda', 'Fonti', 'Confronto', 'Risposta'),
  es: draw('Pregunta', 'Fuentes', 'Comparación', 'Respuesta'),
  pt: draw('Pergunta', 'Fontes', 'Comparação', 'Resposta'),
};
