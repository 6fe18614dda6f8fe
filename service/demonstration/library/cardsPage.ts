import { escapeText } from '@dovrane/engines/office/xmlEscapes.ts';

interface Cards {
  title: string;
  hint: string;
  locale: string;
  pairs: readonly (readonly [front: string, back: string])[];
}

/** A web page of its own, without anything from elsewhere. */
export function cardsPage({ title, hint, locale, pairs }: Cards): string {
  const cards = pairs.map(
    ([front, back]) =>
      `<details><summary>${escapeText(front)}</summary><p>${escapeText(back)}</p></details>`,
  );
  return `<!doctype html>
<html lang="${locale}">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>${escapeText(title)}</title>
<style>
  :root { color-scheme: light dark; font: 1.1rem/1.5 system-ui, sans-serif; }
  body { max-width: 46rem; margin: 2rem auto; padding: 0 1rem; }
  main { display: grid; grid-template-columns: repeat(auto-fill, minmax(13rem, 1fr)); gap: 1rem; }
  details { border: 1px solid #8886; border-radius: 0.75rem; min-height: 7rem; }
  summary { padding: 1rem; list-style: none; cursor: pointer; }
  summary::-webkit-details-marker { display: none; }
  p { margin: 0; }
  details p { padding: 0 1rem 1rem; font-weight: 700; }
</style>
<h1>${escapeText(title)}</h1>
<p>${escapeText(hint)}</p>
<br>
<main>
${cards.join('\n')}
</main>
</html>
`;
}
