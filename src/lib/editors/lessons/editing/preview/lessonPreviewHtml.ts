import { PREVIEW_MEDIA_META } from '@dovrane/players/lesson/assets/assetBridge.ts';

interface PreviewPage {
  /** As a package has it. */
  lesson: unknown;
  title: string;
  lang: string;
  /** Absolute, as the page itself has no address. */
  playerScript: string;
  playerStyle?: string | undefined;
  /** "light" or "dark", when the application says so. */
  theme?: string | undefined;
}

const SIGNS: Readonly<Record<string, string>> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
};
const escaped = (text: string) => text.replace(/[&<>"]/g, (sign) => SIGNS[sign] ?? sign);

/** No sign that could end the script in which it stands. */
const jsonInScript = (value: unknown) =>
  JSON.stringify(value).replace(
    /[<>&\u2028\u2029]/g,
    (sign) => `\\u${sign.charCodeAt(0).toString(16).padStart(4, '0')}`,
  );

/** A page of its own that plays a lesson and asks the page around it for the files. */
export function lessonPreviewHtml(page: PreviewPage): string {
  const { lesson, title, lang, playerScript, playerStyle, theme } = page;
  const look = theme ? ` data-theme="${escaped(theme)}"` : '';
  const style = playerStyle ? `<link rel="stylesheet" href="${escaped(playerStyle)}">` : '';
  return `<!doctype html>
<html lang="${escaped(lang)}"${look}>
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1.0">
<meta name="${PREVIEW_MEDIA_META}" content="message">
<title>${escaped(title)}</title>
${style}
</head>
<body>
<script type="application/json" id="lesson-data">${jsonInScript(lesson)}</script>
<div id="app"></div>
<script src="${escaped(playerScript)}"></script>
</body>
</html>`;
}
