import type { Locale } from '@dovrane/ui/languages/locale.ts';
import type { Words } from '../../area/scenario.ts';

const QUESTIONS: Readonly<Record<Locale, readonly [string, string, string, string]>> = {
  en: ['What?', 'Why?', 'How?', 'What for?'],
  fr: ['Quoi ?', 'Pourquoi ?', 'Comment ?', 'À quoi bon ?'],
  de: ['Was?', 'Warum?', 'Wie?', 'Wozu?'],
  it: ['Che cosa?', 'Perché?', 'Come?', 'A che serve?'],
  es: ['¿Qué?', '¿Por qué?', '¿Cómo?', '¿Para qué?'],
  pt: ['O quê?', 'Porquê?', 'Como?', 'Para quê?'],
};

const PLACES = [
  { x: 20, y: 20, colour: '#dbeafe' },
  { x: 420, y: 20, colour: '#fde9c9' },
  { x: 20, y: 260, colour: '#dcf5e3' },
  { x: 420, y: 260, colour: '#f6dcea' },
] as const;

/** Four questions around a subject, each with room for an answer. */
function draw(questions: readonly string[]): string {
  const boxes = PLACES.map(({ x, y, colour }, at) => {
    const question = `<text x="${x + 20}" y="${y + 36}" font-weight="600">${questions[at]}</text>`;
    const lines = [70, 96].map((down) => `M${x + 20} ${y + down}h160`).join('');
    return `<path d="M${x + 100} ${y + 60}L320 200" stroke="#9aa5b1"/><rect x="${x}" y="${y}" width="200" height="120" rx="12" fill="${colour}"/>${question}<path d="${lines}" stroke="#7b8794"/>`;
  });
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 640 400" font-family="system-ui, sans-serif" font-size="20" fill="#1f2933"><rect width="640" height="400" rx="16" fill="#fff"/>${boxes.join('')}<rect x="60" y="166" width="520" height="68" rx="34" fill="#1f2933"/><text x="320" y="207" text-anchor="middle" fill="#fff" font-weight="600">{{html}}</text></svg>\n`;
}

export const QUESTION_PICTURE: Words = {
  en: draw(QUESTIONS.en),
  fr: draw(QUESTIONS.fr),
  de: draw(QUESTIONS.de),
  it: draw(QUESTIONS.it),
  es: draw(QUESTIONS.es),
  pt: draw(QUESTIONS.pt),
};
