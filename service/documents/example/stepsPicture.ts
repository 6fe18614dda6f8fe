import type { Words } from '../../area/scenario.ts';

/** Four steps, each leading to the next one. */
function draw(...steps: readonly [string, string, string, string]): string {
  const boxes = steps.map((step, at) => {
    const x = 8 + at * 160;
    const isLast = at === steps.length - 1;
    const box = `<rect x="${x}" y="4" width="136" height="64" rx="8" fill="${isLast ? '#1f3a5f' : '#e4ebf3'}"/>`;
    const text = `<text x="${x + 68}" y="42" fill="${isLast ? '#fff' : '#1f2933'}">${step}</text>`;
    const arrow = `<path d="M${x + 139} 36h16m-6 -6l6 6l-6 6" fill="none" stroke="#5f6b7a" stroke-width="2"/>`;
    return `${box}${text}${isLast ? '' : arrow}`;
  });
  return `<svg xmlns="http://www.w3.org/2000/svg" width="632" height="72" font-family="Inter, sans-serif" font-size="17" font-weight="600" text-anchor="middle"><rect width="632" height="72" fill="#fff"/>${boxes.join('')}</svg>\n`;
}

export const STEPS_PICTURE: Words = {
  en: draw('Question', 'Sources', 'Comparison', 'Conclusion'),
  fr: draw('Question', 'Sources', 'Comparaison', 'Conclusion'),
  de: draw('Frage', 'Quellen', 'Vergleich', 'Ergebnis'),
  it: draw('Domanda', 'Fonti', 'Confronto', 'Conclusione'),
  es: draw('Pregunta', 'Fuentes', 'Comparación', 'Conclusión'),
  pt: draw('Pergunta', 'Fontes', 'Comparação', 'Conclusão'),
};
