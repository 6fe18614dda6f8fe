import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { LaunchingStore } from '@dovrane/players/course/samples/launchingStore.ts';
import { serve } from '@hono/node-server';

const root = join(import.meta.dirname, '..');
const PACKAGES = {
  '/scorm-again.js': 'scorm-again/dist/esm/scorm-again.min.js',
  '/cmi5.js': '@xapi/cmi5/dist/Cmi5.umd.js',
};
const TYPES = [
  [/\.js$/, 'text/javascript'],
  [/\.css$/, 'text/css'],
  [/\.svg$/, 'image/svg+xml'],
  [/\.woff2$/, 'font/woff2'],
  [/\.json$/, 'application/json'],
  [/(\/|\.html)$/, 'text/html; charset=utf-8'],
] as const;

/** What the page of a school does for SCORM. It keeps in the browser whatever a course has told, for the next visit. */
const schoolPage = (name: string, api: string, events: readonly string[], fresh: object) => `
<!doctype html>
<title>School</title>
<style>iframe { position: fixed; inset: 0; width: 100%; height: 100%; border: 0 }</style>
<script type="module">
  import { ${api} } from '/scorm-again.js';
  const api = new ${api}({ logLevel: 5 });
  api.loadFromJSON(JSON.parse(localStorage.getItem('kept')) ?? ${JSON.stringify(fresh)});
  for (const event of ${JSON.stringify(events)})
    api.on(event, () =>
      localStorage.setItem('kept', JSON.stringify(api.renderCMIToJSONObject().cmi)),
    );
  window.${name} = api;
  document.body.append(Object.assign(document.createElement('iframe'), { src: '/course/index.html' }));
</script>`;

const SCHOOLS: Readonly<Record<string, string>> = {
  '/scorm12/': schoolPage('API', 'Scorm12API', ['LMSCommit', 'LMSFinish'], {
    core: { student_id: '7', student_name: 'Lovelace, Ada' },
    student_data: { mastery_score: '80' },
  }),
  '/scorm2004/': schoolPage('API_1484_11', 'Scorm2004API', ['Commit', 'Terminate'], {
    learner_id: '7',
    learner_name: 'Lovelace, Ada',
    scaled_passing_score: '0.8',
  }),
  // Where somebody is who has left the course.
  '/': '<!doctype html><title>School</title>',
};

type Files = ReadonlyMap<string, Uint8Array>;

/**
 * A school that has taken a package. Its SCORM courses open at /scorm12/ and /scorm2004/, and those for cmi5 at `launch`, from
 * where their record store is of another origin.
 */
export async function startLearningPlatform(files: Files) {
  let store = new LaunchingStore('');
  const answer = async (request: Request): Promise<Response> => {
    const { pathname } = new URL(request.url);
    const type = TYPES.find(([ending]) => ending.test(pathname))?.[1] ?? '';
    const found = await fileAt(pathname, files);
    if (found === undefined) return store.answer(request);
    return new Response(typeof found === 'string' ? found : new Uint8Array(found), {
      headers: { 'Content-Type': type },
    });
  };
  const { promise, resolve } = Promise.withResolvers<number>();
  const server = serve({ fetch: answer, port: 0, hostname: '127.0.0.1' }, ({ port }) =>
    resolve(port),
  );
  const port = await promise;
  const address = `http://localhost:${port}`;
  store = new LaunchingStore(`http://127.0.0.1:${port}`);
  return {
    address,
    store,
    launch: (data?: Parameters<LaunchingStore['launch']>[0]) =>
      `${address}/course/index.html?${store.launch(data)}`,
    stop() {
      const closed = new Promise((done) => server.close(done));
      // Browsers hold theirs open for the next page.
      if ('closeAllConnections' in server) server.closeAllConnections();
      return closed;
    },
  };
}

async function fileAt(pathname: string, files: Files) {
  const own = Object.entries(PACKAGES).find(([path]) => path === pathname)?.[1];
  if (own) return readFile(join(root, 'node_modules', own), 'utf8');
  return SCHOOLS[pathname] ?? files.get(decodeURIComponent(pathname.replace('/course/', '')));
}
