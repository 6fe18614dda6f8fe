import type { Words } from '../../area/scenario.ts';

const svg = (width: number, height: number, ...shapes: readonly string[]) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}" font-family="Inter, Carlito, sans-serif"><rect width="${width}" height="${height}" rx="16" fill="#f3f7f9"/>${shapes.join('')}</svg>\n`;

const STATIONS = [
  [110, 290],
  [335, 225],
  [565, 165],
  [790, 80],
] as const;

/** A path with four stations, each higher than the one before. */
function drawPath(...names: readonly [string, string, string, string]): string {
  const stations = STATIONS.map(([x, y], at) =>
    [
      `<circle cx="${x}" cy="${y}" r="38" fill="#1d5c7a"/>`,
      `<text x="${x}" y="${y + 13}" font-size="36" font-weight="700" fill="#fff" text-anchor="middle">${at + 1}</text>`,
      `<text x="${x}" y="${y + 78}" font-size="34" fill="#1f2933" text-anchor="middle">${names[at]}</text>`,
    ].join(''),
  );
  const path = `<path d="M${STATIONS.map(([x, y]) => `${x} ${y}`).join('L')}" fill="none" stroke="#8db9cb" stroke-width="12" stroke-linecap="round" stroke-linejoin="round"/>`;
  return svg(900, 400, path, ...stations);
}

export const PATH: Words = {
  fr: drawPath('Question', 'Sources', 'Comparaison', 'Réponse'),
  en: drawPath('Question', 'Sources', 'Comparison', 'Answer'),
  de: drawPath('Frage', 'Quellen', 'Vergleich', 'Antwort'),
  it: drawPath('Domanda', 'Fonti', 'Confronto', 'Risposta'),
  es: drawPath('Pregunta', 'Fuentes', 'Comparación', 'Respuesta'),
  pt: drawPath('Pergunta', 'Fontes', 'Comparação', 'Resposta'),
};

const FIGURES = [96, 98, 100];
const HIGH = 250;

/** The same figures, on an axis that begins at `from`. */
function drawBars(left: number, from: number): string {
  const bars = FIGURES.map((figure, at) => {
    const height = ((figure - from) / (100 - from)) * HIGH;
    const [x, y] = [left + 30 + at * 105, 330 - height];
    return `<rect x="${x}" y="${y}" width="75" height="${height}" fill="#1d5c7a"/><text x="${x + 37}" y="${y - 10}" font-size="32" fill="#1f2933" text-anchor="middle">${figure}</text>`;
  });
  const axis = `<path d="M${left} 70V330H${left + 345}" fill="none" stroke="#52606d" stroke-width="3"/>`;
  const scale = [
    [from, 330],
    [100, 88],
  ].map(
    ([value, y]) =>
      `<text x="${left - 12}" y="${y}" font-size="28" fill="#52606d" text-anchor="end">${value}</text>`,
  );
  return [axis, ...scale, ...bars].join('');
}

export const BARS = svg(900, 370, drawBars(75, 0), drawBars(530, 95));
