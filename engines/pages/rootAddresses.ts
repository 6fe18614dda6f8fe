/**
 * A page that is shown in a frame lies in a folder there. What it names from the root, such as "/style.css", is meant
 * to lie beside it. Links are left as they are: they are followed by whoever shows the page.
 */

const IN_TAG = `(?:[^>"']|"[^"]*"|'[^']*')*>`;
/** What a script says is its own. */
const PARTS = new RegExp(
  `(<script\\b${IN_TAG})[^]*?</script|<style\\b[^]*?</style|<(?!(?:a|area|base|form)\\b)[a-z]${IN_TAG}`,
  'gi',
);
const FILE = /(\s(?:src|href|poster|data)\s*=\s*["']?)\/(?!\/)/gi;
const FILES = /\ssrcset\s*=\s*(?:"[^"]*"|'[^']*')/gi;
const EACH_OF_THEM = /(["',]\s*)\/(?!\/)/g;
const IN_STYLES = /(\burl\(\s*["']?|@import\s+["'])\/(?!\/)/gi;

/** `folder` ends with a slash. */
export const rootedStyles = (text: string, folder: string) =>
  text.replace(IN_STYLES, (_, before: string) => before + folder);

export function rootedPage(text: string, folder: string): string {
  const rooted = (_: string, before: string) => before + folder;
  const rootedTag = (tag: string) =>
    rootedStyles(tag, folder)
      .replace(FILE, rooted)
      .replace(FILES, (files) => files.replace(EACH_OF_THEM, rooted));
  return text.replace(PARTS, (part, script?: string) => {
    if (script) return rootedTag(script) + part.slice(script.length);
    return /^<style/i.test(part) ? rootedStyles(part, folder) : rootedTag(part);
  });
}
