import { posix } from 'node:path';

/** The files that a text may need, as paths from the folder that `path` begins in; whoever asks knows which of them there are. */
export function filesNamedIn(path: string, text: string): string[] {
  const pattern = /\.(md|markdown)$/i.test(path)
    ? PICTURE
    : /\.(html?|css|m?js|svg|json)$/i.test(path)
      ? NAME
      : null;
  const names = pattern ? Array.from(text.matchAll(pattern), ([, name = '']) => plain(name)) : [];
  return names.map((name) =>
    name.startsWith('/') ? name.slice(1) : posix.join(posix.dirname(path), name),
  );
}

/** What a text in Markdown shows. */
const PICTURE = /!\[[^\]]*\]\(\s*<?([^)\s>]+)/g;
/** Whatever looks like the name of a file in a page, a style sheet or a script. */
const NAME = /["'`(=,\s]([^"'`()=,\s<>?#]+\.[a-z\d]{1,10})(?=["'`),\s>?#])/gi;

function plain(name: string): string {
  try {
    return decodeURIComponent(name);
  } catch {
    // Such as "%E0%A4%A": no file is called so.
    return name;
  }
}
