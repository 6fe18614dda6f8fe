import { coloursBeside, mixed, type DrawnColours } from '../look/drawnColours.ts';
import type { Diagrams } from './diagrams.ts';

export interface DrawnDiagram {
  /** Every id in it begins with `DIAGRAM_ID`, so that the same diagram can stand on a page twice. */
  svg: string;
  width: number;
}

export interface DiagramLook {
  colours: DrawnColours;
  font: string;
  /** In pixels; wide diagrams are set narrower. */
  room: number;
}

export const DIAGRAM_ID = 'dv-diagram-id';

const drawn = new Map<string, DrawnDiagram>();
const keyOf = (source: string, { colours }: DiagramLook) => JSON.stringify([source, colours]);

/** What was drawn for this page before: it is there at once when somebody comes back, or prints. */
export const diagramDrawnBefore = (source: string, look: DiagramLook): DrawnDiagram | undefined =>
  drawn.get(keyOf(source, look));

/** Neither links that run something nor markup in labels get through. Rejects what is no diagram. */
export async function drawDiagram(
  diagrams: Diagrams,
  source: string,
  look: DiagramLook,
): Promise<DrawnDiagram> {
  const { colours, font, room } = look;
  const { primary, accent, warning, surface, text, quiet } = colours;
  const beside = coloursBeside(colours, 12);
  const { svg, width } = await diagrams.render(DIAGRAM_ID, source, {
    ...(room > 0 && { availableWidth: room }),
    config: {
      securityLevel: 'strict',
      theme: 'base',
      fontFamily: font,
      themeVariables: {
        background: surface,
        primaryColor: mixed(primary, surface, 0.16),
        primaryBorderColor: primary,
        primaryTextColor: text,
        secondaryColor: mixed(accent, surface, 0.18),
        tertiaryColor: mixed(text, surface, 0.06),
        lineColor: quiet,
        textColor: text,
        titleColor: text,
        rowOdd: surface,
        rowEven: mixed(text, surface, 0.05),
        noteBkgColor: mixed(warning, surface, 0.2),
        noteBorderColor: warning,
        noteTextColor: text,
        seriesColorArray: beside,
        plotColorArray: beside,
        cScale: beside.map((one) => mixed(one, surface, 0.3)),
        cScaleInv: beside,
        cScaleLabel: beside.map(() => text),
        git: beside.slice(0, 8),
        gitInv: beside.slice(0, 8),
        gitBranchLabel: beside.slice(0, 8).map(() => surface),
        pieOpacity: '1',
        pieSectionTextColor: surface,
        pieStrokeColor: surface,
        pieOuterStrokeColor: surface,
      },
    },
  });
  const drawing = { svg, width };
  drawn.set(keyOf(source, look), drawing);
  return drawing;
}
