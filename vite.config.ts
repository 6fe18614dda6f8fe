import adapter from '@sveltejs/adapter-static';
import { sveltekit } from '@sveltejs/kit/vite';
import tailwindcss from '@tailwindcss/vite';
import { defineConfig } from 'vite';
import { chunks, chunksByPage } from './scripts/vite/chunks.ts';
import { dictionaryFiles } from './scripts/vite/dictionaryFiles.ts';
import { namedFiles, namingFiles } from './scripts/vite/namedFiles.ts';
import { namingHosts } from './scripts/vite/namedHosts.ts';
import { fetchedFirst } from './scripts/vite/fetchedFirst.ts';
import { fontService } from './scripts/vite/fontService.ts';
import { frameScripts } from './scripts/vite/frameScripts.ts';
import { iconsApart } from './scripts/vite/iconsApart.ts';
import { illustrationFiles } from './scripts/vite/illustrationFiles.ts';
import { importsByName } from './scripts/vite/importsByName.ts';
import { lessonPage } from './scripts/vite/lessonPage.ts';
import { packingFiles } from './scripts/vite/packedFiles.ts';
import { pdfFiles } from './scripts/vite/pdfFiles.ts';
import { pictureServices } from './scripts/vite/pictureServices.ts';
import { routesDirect } from './scripts/vite/routesDirect.ts';
import { serverWithoutPages } from './scripts/vite/serverWithoutPages.ts';
import { stylesByPage } from './scripts/vite/stylesByPage.ts';

/** The service that `npm run dev` has started; its addresses then stand on the client's origin. */
const service = process.env['DOVRANE_SERVICE'];
const proxy = {
  '^/(v1|api|native|auth|test|rooms)(/|\\?|$)': { target: service, ws: true },
  '^/css2\\?': { target: service },
  '^/settings/connectors/microsoft/': { target: service },
  // Web pages in their frames; the scripts beside them come with the client.
  '^/(artifact/[^/]+/frame|page-frame/[^/]+/.*)(\\?|$)': { target: service },
};

export default defineConfig({
  ...(process.env['DOVRANE_CACHE'] ? { cacheDir: process.env['DOVRANE_CACHE'] } : {}),
  ...(service ? { server: { proxy } } : {}),
  define: {
    __BUILD_TARGET__: JSON.stringify(process.env['DOVRANE_TARGET'] ?? 'mobile'),
    __FONT_SERVICE__: JSON.stringify(fontService.address),
    __BUILD_SETTINGS__: JSON.stringify({
      webDomain: process.env['DOVRANE_WEB_DOMAIN'],
      appBaseUrl: process.env['DOVRANE_APP_BASE_URL'],
      backOfficeUrl: process.env['DOVRANE_BACK_OFFICE_URL'],
      productUrl: process.env['DOVRANE_PRODUCT_URL'],
      makerName: process.env['DOVRANE_MAKER_NAME'],
      makerUrl: process.env['DOVRANE_MAKER_URL'],
      operator: {
        name: process.env['DOVRANE_OPERATOR_NAME'],
        address: process.env['DOVRANE_OPERATOR_ADDRESS'],
        email: process.env['DOVRANE_OPERATOR_EMAIL'],
        register: process.env['DOVRANE_OPERATOR_REGISTER'],
        hosting: process.env['DOVRANE_OPERATOR_HOSTING'],
      },
      pictureServices,
    }),
  },
  // Workers fetch some of their code when they need it.
  worker: { format: 'es' },
  environments: {
    client: {
      build: {
        rolldownOptions: {
          // What only other builds need falls away with the constants that say so.
          optimization: { inlineConst: { mode: 'all', pass: 3 } },
          output: { codeSplitting: { groups: chunks } },
        },
      },
    },
  },
  plugins: [
    serverWithoutPages,
    iconsApart,
    routesDirect,
    stylesByPage,
    fetchedFirst,
    chunksByPage,
    importsByName,
    namedFiles,
    pdfFiles,
    dictionaryFiles,
    illustrationFiles,
    frameScripts,
    lessonPage,
    tailwindcss(),
    sveltekit({
      adapter: namingHosts(
        namingFiles(
          packingFiles(adapter({ pages: 'build', fallback: 'index.html' }), 'build/_app'),
          'build/index.html',
        ),
        'build/index.html',
        { picture: pictureServices.hosts, font: fontService.hosts },
      ),
      files: { routes: 'pages', appTemplate: 'src/index.html' },
      compilerOptions: { runes: true },
    }),
  ],
});
