import { availableFamilies } from '@dovrane/engines/graphics/canvas/letterFaces.ts';
import type { Act } from '@dovrane/ui/acts/act.ts';
import { colourAct } from '@dovrane/ui/acts/colourActs.ts';
import type { IconDefinition } from '@dovrane/ui/icons/definition.ts';
import * as format from '@dovrane/ui/icons/format.ts';
import { code, comment, search } from '@dovrane/ui/icons/roles.ts';
import { t } from '#lib/core/translate.svelte.ts';
import type { TextEditorTranslator } from '../../../writing/textEditorI18n.ts';
import { offeredColours } from '../../bars/colourActs.ts';
import { FONT_SIZES } from '../../bars/palette.ts';
import type { LetterLook } from './letterLook.ts';
import type { TextTools } from './textTools.svelte.ts';

/** What words can look like, in the order of the bar: what finds no room there stands in its menu. */
export function formatActs(look: LetterLook, tools: TextTools, te: TextEditorTranslator): Act[] {
  const toggle = (
    name: LetterLook['on'][number],
    label: string,
    icon: IconDefinition,
    inMenu = false,
  ): Act => {
    const onclick = () => tools.toggle(name);
    return { label, icon, compact: true, checked: look.on.includes(name), inMenu, onclick };
  };
  const script = (name: 'sub' | 'super', label: string): Act => ({
    label,
    inMenu: true,
    checked: look.script === name,
    onclick: () => tools.toggleScript(name),
  });
  return [
    toggle('bold', te('teBoldShortcut'), format.bold),
    toggle('italic', te('teItalicShortcut'), format.italic),
    toggle('underline', te('teUnderlineShortcut'), format.underline),
    {
      label: te('teLinkShortcut'),
      icon: format.link,
      compact: true,
      checked: look.isLink,
      onclick: () => tools.openLink(),
    },
    ...colours(look, tools, te),
    sizes(look, tools, te),
    families(look, tools, te),
    {
      label: te('teBulletList'),
      icon: format.bulletList,
      compact: true,
      onclick: () => tools.toggleList('bullet'),
    },
    {
      label: te('teNumberedList'),
      icon: format.numberedList,
      compact: true,
      onclick: () => tools.toggleList('number'),
    },
    toggle('strike', te('teStrikeShortcut'), format.strike, true),
    {
      label: te('teCodeShortcut'),
      icon: code,
      inMenu: true,
      checked: look.isCode,
      onclick: () => tools.toggleCode(),
    },
    script('sub', te('teSubscript')),
    script('super', te('teSuperscript')),
    ...(look.hasEdge ? [alignments(look, tools, te)] : []),
    {
      label: te('teFormatPainter'),
      inMenu: true,
      checked: tools.lent !== null,
      onclick: () => tools.lend(),
    },
    ...remarks(look, tools, te),
    { label: te('teFind'), icon: search, inMenu: true, onclick: () => tools.openFind() },
    {
      label: te('teDocumentOutline'),
      inMenu: true,
      checked: tools.hasOutline,
      onclick: () => void (tools.hasOutline = !tools.hasOutline),
    },
  ];
}

function remarks(
  { remark, canRemark }: LetterLook,
  tools: TextTools,
  te: TextEditorTranslator,
): Act[] {
  const { talk } = tools.work.board;
  const act = { icon: comment, inMenu: true };
  if (remark !== undefined && talk?.has(remark)) {
    return [{ ...act, label: te('teComments'), onclick: () => tools.openRemark(remark) }];
  }
  if (!canRemark || !talk?.canAdd(tools.work.written ?? '')) return [];
  const onclick = () => void (tools.isRemarking = true);
  return [{ ...act, label: te('teAddComment'), onclick }];
}

function colours(look: LetterLook, tools: TextTools, te: TextEditorTranslator): Act[] {
  const { palette, custom } = offeredColours();
  return [
    colourAct(
      format.textColour,
      { value: look.colour, set: (color) => tools.dress({ color }) },
      palette,
      { label: te('teTextColor'), none: t('canvas.inText.ownColour'), custom },
    ),
    colourAct(
      format.highlight,
      { value: look.highlight, set: (bg) => tools.dress({ bg }) },
      palette,
      { label: te('teHighlight'), none: te('teRemoveHighlight'), custom },
    ),
  ];
}

function sizes({ size }: LetterLook, tools: TextTools, te: TextEditorTranslator): Act {
  const set = (fontSize: number) => () => tools.dress({ fontSize });
  const [smaller, bigger] = [
    FONT_SIZES.findLast((one) => one < (size ?? 0)),
    FONT_SIZES.find((one) => one > (size ?? Infinity)),
  ];
  return {
    label: t('styleBar.textSize'),
    value: size === undefined ? t('canvas.inText.mixed') : String(size),
    items: [
      ...(bigger === undefined ? [] : [{ label: te('teBigger'), onclick: set(bigger) }]),
      ...(smaller === undefined ? [] : [{ label: te('teSmaller'), onclick: set(smaller) }]),
      ...FONT_SIZES.map((one, at) => ({
        label: String(one),
        checked: one === size,
        separator: at === 0,
        onclick: set(one),
      })),
    ],
  };
}

function families({ family }: LetterLook, tools: TextTools, te: TextEditorTranslator): Act {
  return {
    label: te('teFont'),
    value: family ?? t('canvas.inText.mixed'),
    items: availableFamilies().map((fontFamily) => ({
      label: fontFamily,
      checked: fontFamily === family,
      onclick: () => tools.dress({ fontFamily }),
    })),
  };
}

function alignments({ align }: LetterLook, tools: TextTools, te: TextEditorTranslator): Act {
  const sides = [
    ['left', te('teAlignLeft'), format.alignStart],
    ['center', te('teCenter'), format.alignCenter],
    ['right', te('teAlignRight'), format.alignEnd],
  ] as const;
  return {
    label: te('teAlignment'),
    icon: (sides.find(([side]) => side === align) ?? sides[0])[2],
    compact: true,
    items: sides.map(([side, label, icon]) => ({
      label,
      icon,
      checked: side === align,
      onclick: () => tools.align(side),
    })),
  };
}
