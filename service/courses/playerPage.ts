/** A file beside the page, with what it is told, or the text itself. */
export type Loaded =
  { address: string; told?: Readonly<Record<string, string>> } | { text: string };

export interface PlayerPage {
  /** Such as "de". */
  language: string;
  title: string;
  /** What is played, and the id by which the player finds it. */
  data: { id: string; content: unknown };
  styles: readonly Loaded[];
  /** In their order. */
  scripts: readonly Loaded[];
}

/** A page that plays what it holds, opened from wherever it lies: it is plain, and fetches nothing. */
export const playerPage = ({
  language,
  title,
  data,
  styles,
  scripts,
}: PlayerPage): string => `<!doctype html>
<html lang="${html(language)}" dir="${RIGHT_TO_LEFT.test(language) ? 'rtl' : 'ltr'}">
  <head>
    <meta charset="utf-8" />
    <meta name="viewport" content="width=device-width, initial-scale=1" />
    <title>${html(title)}</title>
    ${styles.map(styleTag).join('\n    ')}
  </head>
  <body>
    <div id="app"></div>
    <script type="application/json" id="${data.id}">${jsonInPage(data.content)}</script>
    ${scripts.map(scriptTag).join('\n    ')}
  </body>
</html>
`;

const RIGHT_TO_LEFT = /^(ar|he|fa|ur)\b/i;

const styleTag = (style: Loaded) =>
  'text' in style
    ? `<style>${style.text}</style>`
    : `<link rel="stylesheet" href="${html(style.address)}" />`;

function scriptTag(script: Loaded): string {
  // Only there do these end a script, or begin what ends elsewhere.
  if ('text' in script)
    return `<script>${script.text.replaceAll(/<(?=\/script|!--)/gi, '\\x3c')}</script>`;
  const told = Object.entries(script.told ?? {}).map(
    ([name, value]) => ` data-${name}="${html(value)}"`,
  );
  return `<script src="${html(script.address)}"${told.join('')}></script>`;
}

/** JSON that can stand in any script. */
export const jsonInPage = (value: unknown) =>
  JSON.stringify(value).replaceAll('<', String.raw`\u003c`);

const html = (text: string) =>
  text.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('"', '&quot;');
