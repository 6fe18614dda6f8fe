import { drawnText } from '../draw/drawn.ts';

/** Whatever a drawing names, it tells no other host who looks at it. */
const ALONE = "default-src 'none'; img-src data:; font-src data:; style-src 'unsafe-inline'";

/** A web page that shows pictures of boards one below the other, as SVG, and needs nothing else. */
export function boardsPage({ title, pictures }: { title: string; pictures: readonly string[] }) {
  const name = drawnText({ name: 'title', attributes: {}, children: [title] });
  return `<!doctype html>
<html>
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<meta http-equiv="Content-Security-Policy" content="${ALONE}">
${name}
<style>
body { margin: 0; padding: 24px; display: grid; gap: 24px; justify-items: center; background: #e7e5e4; }
body > svg { max-width: 100%; height: auto; box-shadow: 0 1px 6px rgb(0 0 0 / 20%); }
</style>
</head>
<body>
${pictures.join('\n')}
</body>
</html>
`;
}
