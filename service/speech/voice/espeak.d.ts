declare module 'espeak-ng' {
  interface Program {
    FS: {
      writeFile(path: string, text: string): void;
      readFile(path: string): Uint8Array;
    };
  }
  interface Options {
    arguments: string[];
    preRun: ((program: Program) => void)[];
    instantiateWasm(
      imports: WebAssembly.Imports,
      done: (instance: WebAssembly.Instance) => void,
    ): WebAssembly.Exports;
  }
  export default function espeak(options: Options): Promise<Program>;
}
