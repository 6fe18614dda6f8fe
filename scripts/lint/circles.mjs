import { dirname } from 'node:path/posix';

/**
 * The imports that close a circle between folders standing side by side, at any depth: a file in
 * `a/b/` that imports one in `a/c/d/` makes `a/b` use `a/c`. One import is told for each such use.
 * @param {{ from: string, to: string }[]} imports
 */
export function importsInCircles(imports) {
  const uses = new Map();
  for (const { from, to } of imports) {
    const use = useBetween(dirname(from).split('/'), dirname(to).split('/'));
    if (use) uses.set(use.join(), { from, to, user: use[0], used: use[1] });
  }
  return onlyCircles([...uses.values()]);
}

/**
 * The folders below the last one that both paths share, or nothing when one holds the other.
 * @param {string[]} from
 * @param {string[]} to
 */
function useBetween(from, to) {
  const apart = from.findIndex((name, depth) => name !== to[depth]);
  if (apart < 0 || apart >= to.length) return undefined;
  return [from, to].map((path) => path.slice(0, apart + 1).join('/'));
}

/**
 * Leaves out, again and again, what begins at a folder that none uses or ends at one that uses none.
 * @template {{ user: string, used: string }} Use
 * @param {Use[]} uses
 * @returns {Use[]}
 */
function onlyCircles(uses) {
  const users = new Set(uses.map(({ user }) => user));
  const used = new Set(uses.map((use) => use.used));
  const rest = uses.filter((use) => used.has(use.user) && users.has(use.used));
  return rest.length === uses.length ? rest : onlyCircles(rest);
}
