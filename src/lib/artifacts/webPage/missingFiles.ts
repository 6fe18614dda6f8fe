import type { PageDoc } from '@dovrane/engines/pages/pageDoc.ts';
import { isHtmlFile } from '@dovrane/engines/pages/siteFiles.ts';
import { decodedSegment } from '#lib/core/routes/address.ts';

const ADDRESS = /\s(?:src|href)\s*=\s*(?:"([^"]+)"|'([^']+)')/gi;
const HERE = 'https://page.invalid';

/** The files that a web page names beside itself, and does not have. */
export function missingFiles(page: Pick<PageDoc, 'files'>): string[] {
  const files = page.files();
  const known = new Set(files.map(({ path }) => path));
  const named = files.flatMap((file) =>
    'text' in file && isHtmlFile(file.path)
      ? Array.from(file.text.matchAll(ADDRESS), ([, double, single = '']) =>
          pathFrom(file.path, double ?? single),
        )
      : [],
  );
  return [...new Set(named)].filter((path) => path !== '' && !known.has(path));
}

/** Empty for what leads elsewhere, for folders, and for what a script fills in. */
function pathFrom(file: string, address: string): string {
  const base = `${HERE}/${file}`;
  if (/[{}]/.test(address) || !URL.canParse(address, base)) return '';
  const { origin, pathname } = new URL(address, base);
  return origin === HERE && !pathname.endsWith('/') ? decodedSegment(pathname.slice(1)) : '';
}
