import { beforeAll } from 'vitest';

// Tests find what the areas hand in, as pages do. Not before the test itself has been read: it may put
// others in the place of modules that areas use.
beforeAll(async () => {
  const { joinAreas } = await import('#lib/shell/startUp/joinAreas.ts');
  joinAreas();
});
