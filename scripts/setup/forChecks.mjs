import { installPackages } from './packages.mjs';
import { prepareFonts } from './preparedFonts.mjs';

// Lint and types read what a fresh copy does not have yet: the packages, and the list of fonts.

await installPackages();
await prepareFonts();
