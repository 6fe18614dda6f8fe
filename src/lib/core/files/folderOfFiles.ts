/** A file of the device, and the folders that it lies in, from the outermost on. */
export interface FileInFolders {
  file: File;
  folders: readonly string[];
}

/** Files as a file field gives them; those of a picked folder say where in it they lie. */
export const pickedFiles = (files: Iterable<File>): FileInFolders[] =>
  [...files].map((file) => ({
    file,
    folders: file.webkitRelativePath.split('/').slice(0, -1),
  }));

/** Everything that was dropped, with what is in folders. Must be called while the drop is being told. */
export function droppedFiles({ items, files }: DataTransfer): Promise<FileInFolders[]> {
  const entries = [...items].flatMap((item) => item.webkitGetAsEntry() ?? []);
  if (!entries.some(isDirectory)) return Promise.resolve(pickedFiles(files));
  return filesOf(entries, []);
}

async function filesOf(
  entries: readonly FileSystemEntry[],
  folders: readonly string[],
): Promise<FileInFolders[]> {
  const found: FileInFolders[] = [];
  for (const entry of entries) {
    // What the system keeps for itself.
    if (entry.name === '.DS_Store' || entry.name === 'Thumbs.db') continue;
    if (isDirectory(entry)) {
      found.push(...(await filesOf(await contentOf(entry), [...folders, entry.name])));
    } else if (isFile(entry)) {
      found.push({ file: await new Promise((done, fail) => entry.file(done, fail)), folders });
    }
  }
  return found;
}

/** A folder hands out its content in parts, the last of which is empty. */
async function contentOf(folder: FileSystemDirectoryEntry): Promise<FileSystemEntry[]> {
  const reader = folder.createReader();
  const content: FileSystemEntry[] = [];
  for (;;) {
    const part = await new Promise<FileSystemEntry[]>((done, fail) =>
      reader.readEntries(done, fail),
    );
    if (part.length === 0) return content;
    content.push(...part);
  }
}

const isDirectory = (entry: FileSystemEntry): entry is FileSystemDirectoryEntry =>
  entry.isDirectory;
const isFile = (entry: FileSystemEntry): entry is FileSystemFileEntry => entry.isFile;
