/** Where the files of a thread lie for its agents. */
const ROOT = '/workspace';

/** The runtime marks a file's name with these tags, which no reader needs. */
const TAGGED = /<file>([^<>\n]+)<\/file>/g;
/** What is code already, and where links lead. */
const KEPT = /(```[\s\S]*?(?:```|$)|`[^`\n]*`|\]\([^)\n]*\))/;

const NAME = String.raw`[\p{L}\d_][\p{L}\d_.+-]*`;
const FOLDERS = `(?:${ROOT}/(?:${NAME}/)*|(?:${NAME}/)+)`;
const FILE = String.raw`${FOLDERS}${NAME}\.[a-z]\w{0,7}(?::\d+(?:-(?:\d+|EOF))?)?`;
const GLOB = String.raw`(?:[\w.*-]+/)*[\w-]*\*[\w.*-]*\.\w{1,8}`;
/** The middle of an address or of a longer path is no mention. */
const MENTION = new RegExp(
  String.raw`(?<![\p{L}\d_./*-])(?:(?:file://)?(${FILE})|(${GLOB})|(${ROOT}/?))(?![\p{L}\d_/*])`,
  'gu',
);
const WHOLE_FILE = new RegExp(`^\`(${FILE})\`$`, 'u');

/**
 * Sets the files that a text names in code, as a person knows them, and gives their paths within the
 * thread. `workspaceRootLabel` stands in for the folder that holds them all.
 */
export function markPaths(
  text: string,
  { workspaceRootLabel }: { workspaceRootLabel?: string } = {},
): { stripped: string; paths: string[] } {
  const paths = new Set<string>();
  const mark = (mention: string) => {
    const path = mention.startsWith(`${ROOT}/`) ? mention.slice(ROOT.length + 1) : mention;
    paths.add(path.replace(/:[\d-]+(?:EOF)?$/, ''));
    return `\`${path}\``;
  };
  const markMentions = (free: string) =>
    free.replace(MENTION, (whole: string, file?: string, glob?: string) => {
      if (file !== undefined) return mark(file);
      if (glob !== undefined) return `\`${glob}\``;
      return workspaceRootLabel === undefined ? whole : `\`${workspaceRootLabel}\``;
    });
  const pieces = text.replace(TAGGED, '$1').split(KEPT);
  const stripped = pieces.map((piece, index) => {
    // What is kept stands between the others.
    if (index % 2 === 0) return markMentions(piece);
    const file = WHOLE_FILE.exec(piece)?.[1];
    return file === undefined ? piece : mark(file);
  });
  return { stripped: stripped.join(''), paths: [...paths] };
}
