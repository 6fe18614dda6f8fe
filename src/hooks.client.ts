export { handleError, watchFiles as init } from '#lib/shell/errors/lostFiles.ts';
