import type { EditorChrome, ReviewModel } from '#lib/artifacts/stage.ts';
import type { AnchorResolver } from '#lib/collab/anchorResolver.ts';
import type { DeckPeer } from '../together/editorTogether.ts';

/** What the editor tells whoever draws the bar above it: how the deck stands, and what can be done with it. */
export interface DeckChromeState {
  title: string;
  readOnly: boolean;
  slideCount: number;
  /** From 0. */
  slideIndex: number;
  /** Nobody has put anything on its slides yet. */
  blank: boolean;
  identity?: { name: string; color: string } | undefined;
  /** The others who have it open. */
  peers: readonly DeckPeer[];
  /** Goes to the slide where one of them is. */
  onFollow(slide: number): void;
  /** Where what is said stands on the slides. */
  anchors?: AnchorResolver | undefined;
  /** What is proposed in the deck. */
  review?: ReviewModel | undefined;
  /** The conversation that the deck carries. */
  assistantOpen: boolean;
  onToggleAssistant(): void;
  saveStatus: EditorChrome['saveStatus'];
  connection: 'connecting' | 'shared' | 'local';
  canUndo: boolean;
  canRedo: boolean;
  onUndo(): void;
  onRedo(): void;
  onTitleChange(title: string): void;
  /** Another deck in the place of this one, which stays among the versions. */
  onNew(): void;
  onOpenPptx(): void;
  onOpenDemo(): void;
  /** As the file of this program. */
  onSave(): void;
  canExportPptx: boolean;
  onExportPptx(): void;
  /** As a course for learning platforms; one at a time. */
  canExportPlatform: boolean;
  exporting: boolean;
  onExportScorm(): void;
  onExportScorm12(): void;
  onExportCmi5(): void;
  linkCopied: boolean;
  onShare(): void;
  onSlideshow(): void;
  onPresenterMode(): void;
  /** Tries what the slide in sight asks, where it stands. */
  onInteractivePreview(): void;
  interactivePreviewOn: boolean;
  canInteractivePreview: boolean;
  /** Shows what is stored now. */
  reopen(): Promise<void>;
}
