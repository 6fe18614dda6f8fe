/** A page to read: one column, light or dark as the reader has it. */
export const postStyles = `
:root {
  color-scheme: light dark;
  --ground: light-dark(#fffdf9, #12110f); --ink: light-dark(#1c1915, #f3ede4);
  --soft: light-dark(#5f564c, #b8ac9c); --line: light-dark(#1c191524, #353029);
  --raised: light-dark(#f4efe6, #1e1b17); --accent: light-dark(#8a5210, #f0a650);
}
* { box-sizing: border-box; margin: 0; }
body {
  padding: clamp(1.5rem, 6vw, 5rem) 1.25rem 5rem;
  background: var(--ground); color: var(--ink);
  font: 1.125rem/1.65 ui-sans-serif, system-ui, sans-serif;
  -webkit-font-smoothing: antialiased; overflow-wrap: anywhere;
}
main { width: min(100%, 42rem); margin-inline: auto; }
h1, h2, h3, h4, h5, h6 { line-height: 1.25; letter-spacing: -0.01em; text-wrap: balance; }
h1 { font-size: clamp(2rem, 7vw, 2.75rem); line-height: 1.15; }
h2 { margin-top: 2.5em; font-size: 1.625rem; }
h3 { margin-top: 2em; font-size: 1.3125rem; }
h4, h5, h6 { margin-top: 1.75em; font-size: 1.125rem; }
p, ul, ol, blockquote, aside, pre, figure { margin-top: 1.25em; text-wrap: pretty; }
h2 + *, h3 + *, h4 + * { margin-top: 0.75em; }
header > p { margin-top: 0.75rem; color: var(--soft); }
header > .subtitle { font-size: 1.3125rem; line-height: 1.4; }
header > .by, figcaption, footer, nav { font-size: 0.9375rem; }
.tags { display: flex; flex-wrap: wrap; gap: 0.5rem; margin-top: 1rem; padding: 0; list-style: none; }
.tags li { padding: 0.125rem 0.75rem; border-radius: 99px; background: var(--raised); font-size: 0.875rem; }
a { color: var(--accent); text-underline-offset: 0.2em; }
:focus-visible { outline: 2px solid var(--ink); outline-offset: 3px; border-radius: 4px; }
img { display: block; max-width: 100%; height: auto; margin-inline: auto; border-radius: 12px; }
figcaption { margin-top: 0.5rem; color: var(--soft); text-align: center; }
ul, ol { padding-inline-start: 1.5em; }
li + li { margin-top: 0.375em; }
.tags li + li { margin-top: 0; }
blockquote { padding-inline-start: 1.25rem; border-inline-start: 3px solid var(--accent); font-size: 1.25rem; }
cite { display: block; margin-top: 0.5rem; color: var(--soft); font-size: 1rem; font-style: normal; }
aside { padding: 1rem 1.25rem; border: 1px solid var(--line); border-radius: 12px; background: var(--raised); }
code { padding: 0.1em 0.3em; border-radius: 4px; background: var(--raised); font-size: 0.9em; }
pre { padding: 1rem 1.25rem; border-radius: 12px; background: var(--raised); overflow-x: auto; overflow-wrap: normal; }
pre code { padding: 0; font-size: 0.875rem; }
[data-c] { color: var(--accent); }
.dv-sources { line-height: 0; }
footer { margin-top: 4rem; padding-top: 0.5rem; border-top: 1px solid var(--line); color: var(--soft); }
footer h2 { margin-top: 1rem; font-size: 1.125rem; color: var(--ink); }
nav { display: flex; flex-wrap: wrap; gap: 0 1rem; margin-bottom: 1.5rem; }
nav a { padding: 0.625rem 0; }
@media print { body { padding: 0; } nav { display: none; } }
`;
