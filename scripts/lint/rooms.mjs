import { halt, run } from '../run.mjs';
import { importsInCircles } from './circles.mjs';

// Who imports whom: the rules of .dependency-cruiser.mjs, and no circle between folders.

const rooms = ['ui', 'engines', 'players', 'src', 'pages', 'service'];
const build = ['vite.config.ts', 'scripts/vite', 'scripts/setup/fonts.ts'];
const { ok, output } = await run('depcruise', ['--output-type', 'json', ...rooms, ...build]);
if (!ok) halt(output);
const { modules, summary } = JSON.parse(output);

const broken = summary.violations.map(describe);
const circles = importsInCircles(modules.flatMap(importsOf)).map(
  ({ user, used, from, to }) => `${user} and ${used} stand in a circle: ${from} → ${to}`,
);
for (const line of [...broken, ...circles]) console.error(line);
process.exit(broken.length + circles.length > 0 ? 1 : 0);

/** @param {{ rule: { name: string }, from: string, to: string, cycle?: { name: string }[] }} violation */
function describe({ rule, from, to, cycle }) {
  return `${rule.name}: ${[from, ...(cycle?.map(({ name }) => name) ?? [to])].join(' → ')}`;
}

/** @param {{ source: string, dependencies: { resolved: string, dependencyTypes: string[] }[] }} module */
function importsOf({ source, dependencies }) {
  return dependencies
    .filter(({ resolved }) => rooms.includes(resolved.split('/')[0] ?? ''))
    .filter(({ dependencyTypes }) => !dependencyTypes.includes('type-only'))
    .map(({ resolved }) => ({ from: source, to: resolved }));
}
