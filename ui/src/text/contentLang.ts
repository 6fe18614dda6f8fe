/** The language tag without which Japanese, Korean or Chinese is drawn with the wrong glyphs. */
export function contentLang(text: string): 'ja' | 'ko' | 'zh-Hans' | undefined {
  if (/[\p{Script=Hiragana}\p{Script=Katakana}]/u.test(text)) return 'ja';
  if (/\p{Script=Hangul}/u.test(text)) return 'ko';
  if (/\p{Script=Han}/u.test(text)) return 'zh-Hans';
  return undefined;
}
