/** The client's own look, in the few colours that one page needs: it is served without a build. */
const LIGHT = `
  color-scheme: light;
  --ground: #f4efe6; --card: #fffdf9; --grid: #1c19150d; --line: #1c191524;
  --ink: #1c1915; --soft: #5f564c; --field: #f4efe6; --field-line: #867b69;
  --action-line: #a3661a; --alert: #ad3220;
  --shadow: 0 1px 2px rgb(58 44 22 / 0.06), 0 24px 48px -28px rgb(58 44 22 / 0.35);`;
const DARK = `
  color-scheme: dark;
  --ground: #12110f; --card: #1e1b17; --grid: #f3ede40b; --line: #353029;
  --ink: #f3ede4; --soft: #b8ac9c; --field: #191714; --field-line: #908677;
  --action-line: #f0a650; --alert: #f28b77;
  --shadow: 0 1px 2px rgb(0 0 0 / 0.4), 0 24px 48px -28px rgb(0 0 0 / 0.8);`;

export const signInStyles = `
@font-face {
  font-family: Inter; font-weight: 400 700; font-display: swap;
  src: url('/native/fonts/inter.woff2') format('woff2');
}
@font-face {
  font-family: 'Space Grotesk'; font-weight: 400 700; font-display: swap;
  src: url('/native/fonts/space-grotesk.woff2') format('woff2');
}
:root { ${LIGHT} }
@media (prefers-color-scheme: dark) { :root:not([data-theme='light']) { ${DARK} } }
:root[data-theme='dark'] { ${DARK} }

* { box-sizing: border-box; margin: 0; }
body {
  display: grid; grid-template-rows: auto 1fr auto; justify-items: center; gap: 1.5rem;
  min-height: 100dvh; padding: 1.5rem 1.25rem;
  background: linear-gradient(var(--grid) 1px, transparent 1px) 0 0 / 32px 32px,
    linear-gradient(90deg, var(--grid) 1px, transparent 1px) 0 0 / 32px 32px, var(--ground);
  color: var(--ink);
  font: 1rem/1.5 Inter, ui-sans-serif, system-ui, sans-serif;
  -webkit-font-smoothing: antialiased;
}
header {
  display: flex; align-items: center; gap: 0.5rem; justify-self: start;
  font: 600 1.25rem/1 'Space Grotesk', ui-sans-serif, system-ui, sans-serif;
}
header svg {
  width: 1.75rem; fill: none; stroke: currentColor; stroke-width: 4.5; stroke-linejoin: round;
}
header circle { fill: currentColor; stroke: none; }
main {
  align-self: center; width: min(100%, 26rem); padding: clamp(1.5rem, 6vw, 2.5rem);
  border: 1px solid var(--line); border-radius: 16px;
  background: var(--card); box-shadow: var(--shadow);
}
h1 {
  font: 600 1.625rem/1.2 'Space Grotesk', ui-sans-serif, system-ui, sans-serif;
  letter-spacing: -0.01em; text-wrap: balance;
}
main > p { margin-top: 0.75rem; color: var(--soft); font-size: 0.9375rem; text-wrap: pretty; }
form { display: grid; margin-top: 1.75rem; }
label { margin-bottom: 0.375rem; font-size: 0.875rem; font-weight: 600; }
input, button { min-height: 2.75rem; border-radius: 8px; font: inherit; }
input {
  width: 100%; padding: 0 0.875rem;
  border: 1px solid var(--field-line); background: var(--field); color: inherit;
}
[aria-invalid] { border-color: var(--alert); }
#refusal { margin-top: 0.5rem; color: var(--alert); font-size: 0.875rem; }
button {
  margin-top: 1rem; padding: 0.5rem 1rem;
  border: 1px solid var(--action-line); background: #f0a650; color: #12110f;
  font-weight: 600; cursor: pointer;
}
button:hover { filter: brightness(1.05); }
nav { display: flex; flex-wrap: wrap; justify-content: center; font-size: 0.875rem; }
nav a { padding: 0.625rem; color: var(--soft); text-decoration: none; }
nav a:hover, nav [aria-current] { color: var(--ink); }
nav [aria-current] { font-weight: 600; }
:focus-visible { outline: 2px solid var(--ink); outline-offset: 2px; border-radius: 8px; }
`;
