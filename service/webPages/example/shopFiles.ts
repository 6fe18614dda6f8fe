import type { Locale } from '@dovrane/ui/languages/locale.ts';
import type { Values, Words } from '../../area/scenario.ts';
import { HOURS, SHOP } from './shopWords.ts';

/** The page of a shop: a page, its styles, a script that reads what there is to buy, and two pictures. */

export const DOOR = 'pictures/door.svg';
export const SHELF = 'pictures/shelf.svg';

const inAll = (write: (locale: Locale) => string): Words => ({
  en: write('en'),
  fr: write('fr'),
  de: write('de'),
  it: write('it'),
  es: write('es'),
  pt: write('pt'),
});

const page = (locale: Locale) => `<!doctype html>
<html lang="${locale}">
  <head>
    <meta charset="utf-8">
    <meta name="viewport" content="width=device-width">
    <title>{{html}}</title>
    <link rel="stylesheet" href="style.css">
    <script src="goods.js" defer></script>
  </head>
  <body>
    <header>
      <h1>{{html}}</h1>
      <p>${SHOP.lead[locale]}</p>
      <img src="${DOOR}" alt="${SHOP.door[locale]}">
    </header>
    <main>
      <section>
        <h2>${SHOP.range[locale]}</h2>
        <ul id="goods"></ul>
        <img src="${SHELF}" alt="${SHOP.shelf[locale]}">
      </section>
      <section>
        <h2>${SHOP.visit[locale]}</h2>
        <p>${SHOP.place[locale]}</p>
      </section>
    </main>
  </body>
</html>
`;

const STYLE = `:root {
  --ground: #fdf8f1;
  --words: #33261d;
  --accent: #a4451f;
}

@media (prefers-color-scheme: dark) {
  :root {
    --ground: #201812;
    --words: #f4e9dd;
    --accent: #f0a273;
  }
}

body {
  background: var(--ground);
  color: var(--words);
  font: 1.1rem/1.6 system-ui, sans-serif;
  margin: 0 auto;
  max-width: 44rem;
  padding: 1.5rem;
}

h1 {
  color: var(--accent);
  font-size: clamp(2rem, 8vw, 3.5rem);
  line-height: 1.1;
  margin-bottom: 0;
}

img {
  border-radius: 1rem;
  display: block;
  margin: 1.5rem 0;
  width: 100%;
}

#goods {
  list-style: none;
  padding: 0;
}

#goods li {
  border-bottom: 1px solid color-mix(in srgb, var(--words) 25%, transparent);
  display: flex;
  justify-content: space-between;
  padding: 0.6rem 0;
}
`;

const SCRIPT = `// Reads what there is to buy, and lists it with its price.
const list = document.querySelector('#goods');

async function showGoods() {
  const answer = await fetch('goods.json');
  for (const { name, price } of await answer.json()) {
    const item = document.createElement('li');
    const cost = document.createElement('span');
    cost.textContent = price;
    item.append(name, cost);
    list.append(item);
  }
}

showGoods();
`;

const goods = (locale: Locale) =>
  `${JSON.stringify(
    [SHOP.first, SHOP.second, SHOP.third].map((name, at) => ({
      name: name[locale],
      price: ['4.50', '6.00', '7.80'][at],
    })),
    null,
    2,
  )}\n`;

export const SHOP_FILES: readonly Values[] = [
  { path: 'index.html', text: inAll(page) },
  { path: 'style.css', text: STYLE },
  { path: 'goods.json', text: inAll(goods) },
  { path: 'goods.js', text: SCRIPT },
];

export const HOURS_SECTION = inAll(
  (locale) => `      <section class="hours">
        <h2>${HOURS.title[locale]}</h2>
        <p>${HOURS.week[locale]}: 7.00–18.30<br>${HOURS.saturday[locale]}: 7.00–16.00</p>
      </section>`,
);

/** More than anybody wants. */
export const LOUD = `<style>
  body { background: repeating-linear-gradient(45deg, yellow 0 2rem, magenta 2rem 4rem) !important; }
  h1, h2, p { color: blue !important; font: 900 2rem fantasy !important; rotate: -4deg; }
  img { filter: hue-rotate(180deg) saturate(6); rotate: 8deg; }
</style>`;
