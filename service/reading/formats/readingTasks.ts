import { takeTasks } from '../../common/takeTasks.ts';
import { readFile, type FileToRead } from './readFile.ts';

takeTasks((file: FileToRead, say) => readFile(file, () => say('cutting')));
