import { callable } from './callable.ts';

/** The functions of the shaping library that we call; whatever it holds is named by a number. */
export interface ShapingLibrary {
  memory: WebAssembly.Memory;
  malloc(size: number): number;
  free(at: number): void;
  hb_blob_create(at: number, size: number, mode: number, user: number, end: number): number;
  hb_blob_destroy(blob: number): void;
  hb_face_create(blob: number, index: number): number;
  hb_face_destroy(face: number): void;
  hb_font_create(face: number): number;
  hb_font_destroy(font: number): void;
  hb_font_get_nominal_glyph(font: number, character: number, glyph: number): number;
  hb_font_draw_glyph(font: number, glyph: number, functions: number, data: number): void;
  hb_buffer_create(): number;
  hb_buffer_clear_contents(buffer: number): void;
  hb_buffer_add_utf16(of: number, at: number, length: number, from: number, count: number): void;
  hb_buffer_set_direction(buffer: number, direction: number): void;
  hb_buffer_set_language(buffer: number, language: number): void;
  hb_buffer_guess_segment_properties(buffer: number): void;
  hb_buffer_get_length(buffer: number): number;
  hb_buffer_get_glyph_infos(buffer: number, length: number): number;
  hb_buffer_get_glyph_positions(buffer: number, length: number): number;
  hb_language_from_string(at: number, length: number): number;
  hb_shape(font: number, buffer: number, features: number, count: number): void;
  hb_draw_funcs_create(): number;
  hb_draw_funcs_set_move_to_func: SetDrawing;
  hb_draw_funcs_set_line_to_func: SetDrawing;
  hb_draw_funcs_set_quadratic_to_func: SetDrawing;
  hb_ot_color_has_layers(face: number): number;
  /** Takes where the count stands, puts the count found there, and gives that of all. */
  hb_ot_color_glyph_get_layers(
    face: number,
    glyph: number,
    from: number,
    count: number,
    layers: number,
  ): number;
  hb_ot_color_palette_get_colors(
    face: number,
    palette: number,
    from: number,
    count: number,
    colours: number,
  ): number;
}

type SetDrawing = (functions: number, call: number, user: number, end: number) => void;

type Exports = ShapingLibrary & {
  __wasm_call_ctors(): void;
  __indirect_function_table: WebAssembly.Table;
};

export interface Shaping extends ShapingLibrary {
  /** A place for small answers, 1,024 bytes. */
  answer: number;
  /** What an outline is drawn with; `drawn` gets each stroke. */
  pen: number;
  drawn: { onMove(x: number, y: number): void; onCurve(...points: number[]): void };
}

const PAGE = 65_536;

/** Started by ourselves: the package would fetch its program when it is imported, and never again after a failure. */
export function startShaping(program: WebAssembly.Module): Shaping {
  const nothing = () => 0;
  const instance = new WebAssembly.Instance(program, {
    wasi_snapshot_preview1: { proc_exit: nothing },
    env: {
      _emscripten_runtime_keepalive_clear: nothing,
      _abort_js: nothing,
      _setitimer_js: nothing,
      emscripten_resize_heap(size: number) {
        const { memory } = library;
        const missing = Math.max(size >>> 0, memory.buffer.byteLength * 1.2);
        memory.grow(Math.ceil((missing - memory.buffer.byteLength) / PAGE));
        return 1;
      },
    },
  });
  const library = instance.exports as unknown as Exports;
  library.__wasm_call_ctors();
  const drawn: Shaping['drawn'] = { onMove() {}, onCurve() {} };
  const pen = library.hb_draw_funcs_create();
  const set = (setDrawing: SetDrawing, lengths: number, call: (...numbers: number[]) => void) => {
    const table = library.__indirect_function_table;
    const at = table.grow(1);
    table.set(at, callable(lengths, call));
    setDrawing(pen, at, 0, 0);
  };
  set(library.hb_draw_funcs_set_move_to_func, 2, (_f, _d, _s, x = 0, y = 0) => drawn.onMove(x, y));
  set(library.hb_draw_funcs_set_line_to_func, 2, (_f, _d, _s, x = 0, y = 0) => drawn.onCurve(x, y));
  set(library.hb_draw_funcs_set_quadratic_to_func, 4, (_f, _d, _s, ...points) =>
    drawn.onCurve(...points.slice(0, 4)),
  );
  return { ...library, answer: library.malloc(1024), pen, drawn };
}
