import { boardsPage } from '@dovrane/engines/graphics/export/boardsPage.ts';
import type { Artboard } from '@dovrane/engines/graphics/scene/scene.ts';
import { toast } from '@dovrane/ui';
import { downloadBytes } from '#lib/core/downloadBytes.ts';
import { t } from '#lib/core/translate.svelte.ts';
import type { ExportMenuState } from '../bars/exportMenuItems.ts';
import { boardLabel } from '../bars/viewMenuItems.ts';
import type { BoardState } from '../state/boardState.svelte.ts';
import { commitPendingText } from '../text/writing.ts';
import type { ExportFrame } from './cloneSceneSvg.ts';
import { exportPicture, frameOf, SKIPPED, type PictureFormat } from './exportBoard.ts';
import { exportPdf } from './exportPdf.ts';
import { TooLargePicture } from './rasterizeScene.ts';

interface Options {
  svg(): SVGSVGElement | undefined;
  /** What leaves where there are no boards. */
  frame(): ExportFrame;
  filename(): string;
  scale?: number | undefined;
}

const FORMATS = ['png', 'svg', 'jpeg', 'pdf', 'html'] as const;
type Format = (typeof FORMATS)[number];
const ENDINGS: Record<Format, string> = {
  png: 'png',
  svg: 'svg',
  jpeg: 'jpg',
  pdf: 'pdf',
  html: 'html',
};
const SCALES = [1, 2, 3, 4];

/** Gives a drawing away. What was chosen last counts for the next time. */
export class BoardExporter {
  readonly #board: BoardState;
  readonly #options: Options;
  format = $state<Format>('png');
  scale = $state(2);
  transparent = $state(false);

  constructor(board: BoardState, options: Options) {
    this.#board = board;
    this.#options = options;
    this.scale = options.scale ?? 2;
  }

  /** Of one board as a "data:" address. */
  async exportBoard(
    id: string,
    format: PictureFormat,
    pixelRatio = this.scale,
    transparent = this.transparent,
  ): Promise<string | undefined> {
    const one = this.#board.boards.find((board) => board.id === id);
    const svg = await this.#drawn();
    if (!one || !svg) return undefined;
    return exportPicture(svg, frameOf(one), format, { pixelRatio, transparent });
  }

  /** The active board, or the whole drawing where there is none, as a picture for a message. */
  async asPicture(pixelRatio = this.scale): Promise<string | undefined> {
    const svg = await this.#drawn();
    return svg && exportPicture(svg, this.#active().frame, 'png', { pixelRatio });
  }

  readonly again = () => this.#run([this.#active()]);

  menu(): ExportMenuState {
    const { boards } = this.#board;
    const active = this.#active();
    return {
      formats: FORMATS.map((id) => ({ id, label: t(`canvas.export.${id}`) })),
      format: this.format,
      setFormat: (id) => {
        this.format = FORMATS.find((format) => format === id) ?? this.format;
      },
      run: () => void this.again(),
      ...(active.label !== undefined && { board: active.label }),
      ...(boards.length > 1 && {
        allHeading: t('canvas.export.all'),
        all: (['png', 'pdf', 'html'] as const).map((format) => ({
          label: t(`canvas.export.${format}`),
          run: () => {
            this.format = format;
            void this.#run(boards.map((board, at) => this.#partOf(board, at)));
          },
        })),
      }),
      scale: { values: SCALES, value: this.scale, set: (scale) => (this.scale = scale) },
      transparent: {
        value: this.transparent,
        toggle: () => (this.transparent = !this.transparent),
      },
    };
  }

  runFor(board: Artboard): void {
    const at = this.#board.boards.indexOf(board);
    void this.#run([this.#partOf(board, at)]);
  }

  #partOf(board: Artboard, at: number): Part {
    return {
      frame: frameOf(board),
      label: boardLabel(board, at),
      name: board.name || String(at + 1),
    };
  }

  #active(): Part {
    const { boards, activeBoard } = this.#board;
    const at = Math.max(
      0,
      boards.findIndex(({ id }) => id === activeBoard),
    );
    const board = boards[at];
    return board ? this.#partOf(board, at) : { frame: this.#options.frame() };
  }

  /** What is being written belongs to the drawing. */
  async #drawn(): Promise<SVGSVGElement | undefined> {
    commitPendingText(this.#board);
    await new Promise(requestAnimationFrame);
    return this.#options.svg();
  }

  async #run(parts: readonly Part[]): Promise<void> {
    const svg = await this.#drawn();
    if (!svg) return;
    const { format } = this;
    try {
      if (format === 'pdf') {
        const file = await exportPdf(
          svg,
          parts.map(({ frame }) => frame),
          SKIPPED,
        );
        this.#save(file, 'application/pdf');
      } else if (format === 'html') await this.#savePage(svg, parts);
      else for (const part of parts) await this.#savePicture(svg, part, format, parts.length > 1);
    } catch (failure) {
      const isTooLarge = failure instanceof TooLargePicture;
      if (!isTooLarge) console.error('[graphics] The export failed:', failure);
      const text = isTooLarge
        ? t('canvas.export.tooLarge', { scale: failure.largest })
        : t('canvas.export.failed');
      toast(text, 'bad');
    }
  }

  async #savePicture(svg: SVGSVGElement, part: Part, format: PictureFormat, isOneOfMany: boolean) {
    const { scale: pixelRatio, transparent } = this;
    const url = await exportPicture(svg, part.frame, format, { pixelRatio, transparent });
    const blob = await (await fetch(url)).blob();
    const name = isOneOfMany ? ` ${part.name ?? ''}` : '';
    this.#save(new Uint8Array(await blob.arrayBuffer()), blob.type, name);
  }

  async #savePage(svg: SVGSVGElement, parts: readonly Part[]) {
    const pictures: string[] = [];
    for (const { frame } of parts) {
      const url = await exportPicture(svg, frame, 'svg');
      pictures.push(decodeURIComponent(url.slice(url.indexOf(',') + 1)));
    }
    const page = boardsPage({ title: this.#stem(), pictures });
    this.#save(new TextEncoder().encode(page), 'text/html');
  }

  #stem = () => this.#options.filename().replace(/\.[a-z0-9]{1,5}$/i, '');

  #save(bytes: Uint8Array<ArrayBuffer>, type: string, more = '') {
    downloadBytes(bytes, `${this.#stem()}${more}.${ENDINGS[this.format]}`, type);
  }
}

interface Part {
  frame: ExportFrame;
  label?: string;
  name?: string;
}
