import { readdirSync } from 'node:fs';
import { dirname } from 'node:path';

/**
 * Who may use whom: the table in ARCHITECTURE.md. Importing a type counts as using here, but closes
 * no cycle. `npm run lint` also finds the cycles between folders, which no rule can tell here.
 */
const LIST = 'src/lib/areas\\.ts';

const rooms = [
  { room: 'ui', path: 'ui/', mayUse: [] },
  { room: 'engines', path: 'engines/', mayUse: [] },
  { room: 'players', path: 'players/', mayUse: ['ui/', 'engines/'] },
  { room: 'core', path: 'src/lib/core/', mayUse: ['ui/', LIST] },
  { room: 'bridge', path: 'src/lib/bridge/', mayUse: ['ui/', 'src/lib/core/'] },
  { room: 'loading', path: 'src/lib/loading/', mayUse: ['ui/', 'src/lib/(core|bridge)/'] },
  { room: 'contract', path: 'src/lib/area/', mayUse: ['ui/', 'src/lib/(core|bridge|loading)/'] },
  {
    room: 'area',
    path: 'src/lib/(?!shell/|areas\\.ts)',
    mayUse: ['ui/', 'engines/', 'players/', LIST],
  },
  { room: 'shell', path: 'src/', mayUse: ['ui/', 'engines/', 'players/'] },
  { room: 'pages', path: 'pages/', mayUse: ['ui/', 'engines/', 'players/', 'src/'] },
  {
    room: 'service',
    path: 'service/',
    mayUse: [
      'ui/src/languages/',
      'engines/',
      // Posts of the blog read as lessons do.
      'players/lesson/text/',
      'src/lib/(core|bridge)/',
      'src/lib/(editors/)?[^/]+/(channels|events|records)\\.ts',
    ],
  },
];

/** Every folder with an `area.ts`, the editors' among them; `area/` holds their contract. */
const areas = readdirSync('src/lib', { recursive: true, encoding: 'utf8' })
  .filter((file) => file.endsWith('/area.ts') && file !== 'area/area.ts')
  .map((file) => dirname(file));

export default {
  forbidden: [
    ...rooms.map(({ room, path, mayUse }) => ({
      name: `${room}-uses-only-what-it-may`,
      severity: 'error',
      from: { path: `^${path}` },
      to: {
        path: '^(ui|engines|players|src|pages|service|e2e|bench|scripts)/',
        pathNot: [path, ...mayUse].map((p) => `^${p}`),
      },
    })),
    ...areas.map((area) => ({
      name: `what-stands-below-${area}-is-its-own`,
      severity: 'error',
      from: { pathNot: [`^src/lib/${area}/`, '^scripts/'] },
      to: { path: `^src/lib/${area}/[^/]+/` },
    })),
    {
      // Whoever builds one would build every component there is.
      name: 'players-take-single-components',
      severity: 'error',
      from: { path: '^players/' },
      to: { path: '^ui/.*/index\\.ts' },
    },
    {
      name: 'only-the-start-reads-the-list-of-areas',
      severity: 'error',
      from: { pathNot: '^src/lib/shell/' },
      to: { path: `^${LIST}`, dependencyTypesNot: ['type-only'] },
    },
    {
      name: 'what-stands-below-an-area-of-the-service-is-its-own',
      severity: 'error',
      from: { path: '^service/([^/]+)' },
      to: { path: '^service/[^/]+/[^/]+/', pathNot: '^service/$1/' },
    },
    {
      name: 'only-the-start-of-the-service-reads-its-list-of-areas',
      severity: 'error',
      from: { pathNot: '^service/startService\\.ts' },
      to: { path: '^service/areas\\.ts', dependencyTypesNot: ['type-only'] },
    },
    {
      name: 'one-module-imports-the-library-of-shared-documents',
      severity: 'error',
      from: { pathNot: '^engines/together/loro' },
      to: { path: 'loro-crdt', dependencyTypesNot: ['type-only'] },
    },
    {
      // It runs what agents write, so the service itself never loads it.
      name: 'only-the-process-of-a-command-loads-the-shell',
      severity: 'error',
      from: { pathNot: '^service/shell/inside/' },
      to: { path: 'just-bash', dependencyTypesNot: ['type-only'] },
    },
    {
      // `npm start` does without them. What tests share is called `testMailHost.ts` and the like.
      name: 'only-checks-use-packages-for-checks',
      severity: 'error',
      from: { pathNot: '/test[A-Z]\\w+\\.ts$' },
      to: { dependencyTypes: ['npm-dev'], dependencyTypesNot: ['type-only'] },
    },
    {
      name: 'no-cycle-between-files',
      severity: 'error',
      from: { path: '^(.+)$' },
      // A component may draw itself within itself, for which it imports itself.
      to: { circular: true, viaOnly: { dependencyTypesNot: ['type-only'] }, pathNot: '^$1$' },
    },
    {
      name: 'nothing-unresolved',
      severity: 'error',
      from: {},
      to: { couldNotResolve: true, pathNot: '^\\$app/|^virtual:|/\\$types|[.]wasm[?]url$' },
    },
  ],
  options: {
    doNotFollow: { path: 'node_modules' },
    exclude: { path: '(^|/)(build|\\.svelte-kit)/|\\.(test\\.ts|gallery\\.svelte)$' },
    tsPreCompilationDeps: true,
    tsConfig: { fileName: 'tsconfig.json' },
    enhancedResolveOptions: {
      exportsFields: ['exports'],
      conditionNames: ['svelte', 'import', 'default', 'types'],
      extensions: ['.ts', '.js', '.mjs', '.svelte', '.json', '.css'],
    },
  },
};
