import { expect, test } from 'vitest';
import { contentLang } from './contentLang.ts';

test.each([
  ['東京の天気は晴れです', 'ja'],
  ['서울의 天氣', 'ko'],
  ['北京今天天气很好', 'zh-Hans'],
  ['Fine weather in Zürich', undefined],
])('%s is %s', (text, language) => {
  expect(contentLang(text)).toBe(language);
});
