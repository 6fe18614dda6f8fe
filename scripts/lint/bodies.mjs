import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { root } from '../run.mjs';

// Whoever reads the body of a request by itself takes whatever comes, until the memory is full.

const READER = 'service/common/body.ts';
const READS =
  /\breq(?:uest)?\s*\.\s*(?:raw\s*\.\s*)?(?:(?:text|json|arrayBuffer|blob|bytes|formData|parseBody)\s*\(|body\b)/;

const found = readdirSync(join(root, 'service'), { recursive: true, encoding: 'utf8' })
  .map((file) => `service/${file}`)
  .filter((file) => /(?<!\.test)\.ts$/.test(file) && file !== READER)
  .filter((file) => READS.test(readFileSync(join(root, file), 'utf8')));
for (const file of found) console.error(`${file}: read bodies with ${READER}, which has a limit`);
process.exit(found.length > 0 ? 1 : 0);
