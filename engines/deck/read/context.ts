import type { OfficePackage, Relationship } from '../../office/officePackage.ts';
import type { XmlElement } from '../../office/xmlNodes.ts';
import type { Colour, SceneLink, SceneRun, SceneShape } from '../scene.ts';

/** What a theme gives by name or number to everything that leaves it to the theme. */
export interface Theme {
  /** Its part, to which the pictures of its styles belong. */
  part: string;
  /** Six digits by the theme's own names: "dk1", "accent3". */
  colours: ReadonlyMap<string, string>;
  /** "major" for headings and "minor" for text, each with "latin", "ea" and "cs": "minor latin". */
  fonts: ReadonlyMap<string, string>;
  fills: readonly XmlElement[];
  lines: readonly XmlElement[];
  effects: readonly XmlElement[];
  backgrounds: readonly XmlElement[];
}

export interface SeenColour {
  c: Colour;
  /** How much of it is seen, in 100,000ths; all when absent. */
  a?: number;
}

/** Hears what each part of a scene was made of, for those who change it. */
export interface Watch {
  /** An element of the shape tree, with the shapes that it is drawn as. */
  shapes(element: XmlElement, drawn: readonly SceneShape[]): void;
  /** So many letters of a run came from this piece of text; from the paragraph itself when that is empty. */
  letters(run: SceneRun, piece: XmlElement, count: number): void;
  /** The text of a shape that has none yet, where somebody could write one. */
  emptyBody(shape: XmlElement): XmlElement | undefined;
}

/** What reading one part needs to know of everything around it. Slide, layout and master have one each. */
export interface SlideContext {
  package: OfficePackage;
  /** The part that is read. The ids of relationships are its own. */
  part: string;
  /** The outermost element of `presentation.xml`, and the name of that part. */
  presentation: XmlElement;
  presentationPart: string;
  theme: Theme;
  /** What "tx1", "bg2" and their like mean in the theme. */
  colourMap: ReadonlyMap<string, string>;
  /** The outermost elements of the parts behind the slide, and the names of these. */
  master: XmlElement | undefined;
  masterPart: string;
  layout: XmlElement | undefined;
  layoutPart: string;
  /** What a field for the slide's number shows. */
  slideNumber: number;
  /**
   * The colour that an element is, or holds (`solidFill`, `fontRef`), with all changes of tone. The placeholder is the
   * colour that a theme's style is filled in with ("phClr").
   */
  colour(element: XmlElement | undefined, placeholder?: SeenColour): SeenColour | undefined;
  /** Where the id of a relationship leads. */
  target(id: string | undefined): Relationship | undefined;
  watch?: Watch;
  /** The family behind "+mn-lt" and its like; other names as they are. */
  font(name: string): string;
  /** The name of the picture, film or sound in the deck's media that a relationship leads to; it is kept from then on. */
  picture(relationshipId: string | undefined): string | undefined;
  /** Where a `hlinkClick` leads. */
  link(element: XmlElement | undefined): SceneLink | undefined;
  /** The same for what stands in another part, such as a chart or the layout. */
  within(part: string): SlideContext;
}

/**
 * Where a text takes from what it does not say itself, from near to far: text bodies (`txBody`, with their `bodyPr` and
 * `lstStyle`) of the placeholders in layout and master, a `fontRef` of the shape's style, and list styles
 * (`titleStyle`, `bodyStyle`, `otherStyle`, `defaultTextStyle`).
 */
export type InheritedText = readonly XmlElement[];
