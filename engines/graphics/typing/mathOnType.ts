import type { TextEngine } from '../canvas/canvasEngine.ts';
import { ITALIC } from './looks.ts';
import { isInAddress } from './markdownOnType.ts';
import { dress, goOnAs, lineAt, lookOf, replace, writingOf } from './writing.ts';

/** After each letter: what stands between two dollar signs becomes a formula. */
export function mathOnType(engine: TextEngine): boolean {
  const writing = writingOf(engine);
  if (!writing?.text) return false;
  const { text, caret } = writing;
  const line = text.slice(lineAt(text, caret).from, caret);
  const [whole, formula] = /\$([^$]+)\$$/.exec(line) ?? [];
  if (!whole || !formula) return false;
  const from = caret - whole.length;
  if (isPrice(formula, text[from - 1]) || isInAddress(line)) return false;
  const before = lookOf(writing, caret - 1);
  const written = scriptMathText(formula);
  const after = replace(writing, from, caret, written);
  dress(after, from, from + written.length, ITALIC);
  goOnAs(after, before, Object.keys(ITALIC));
  return true;
}

/** "from $5 to $", "R$5 e R$", "$5-$", "$5 to CA$": a formula begins and ends at its signs, and a sign begins it. */
const isPrice = (between: string, before = ' ') =>
  /^\s|\s$|^\d[^^_]*(?:[-–—/]|\s(?:R|[A-Z]{2}))$/.test(between) || /[\p{L}\p{N}]/u.test(before);

/** Letters that are raised or lowered, and signs for their names. */
export function scriptMathText(text: string): string {
  return text.replace(
    /([\^_])(?:\{([^}]+)\}|([^]))|\\([A-Za-z]+)/gu,
    (whole, script?: string, group?: string, letter?: string, name?: string) => {
      if (name !== undefined) return SYMBOLS.get(name) ?? whole;
      const letters = script === '^' ? RAISED : LOWERED;
      return Array.from(group ?? letter ?? '', (one) => letters.get(one) ?? one).join('');
    },
  );
}

const pairs = (plain: string, scripts: string) => {
  const signs = [...scripts];
  return new Map([...plain].map((letter, at) => [letter, signs[at] ?? letter]));
};

const RAISED = pairs(
  '0123456789+-−=()abcdefghijklmnoprstuvwxyzABDEGHIJKLMNOPRTUVWαβγδθφχ',
  '⁰¹²³⁴⁵⁶⁷⁸⁹⁺⁻⁻⁼⁽⁾ᵃᵇᶜᵈᵉᶠᵍʰⁱʲᵏˡᵐⁿᵒᵖʳˢᵗᵘᵛʷˣʸᶻᴬᴮᴰᴱᴳᴴᴵᴶᴷᴸᴹᴺᴼᴾᴿᵀᵁⱽᵂᵅᵝᵞᵟᶿᵠᵡ',
);
const LOWERED = pairs(
  '0123456789+-−=()aehijklmnoprstuvxβγρφχ',
  '₀₁₂₃₄₅₆₇₈₉₊₋₋₌₍₎ₐₑₕᵢⱼₖₗₘₙₒₚᵣₛₜᵤᵥₓᵦᵧᵨᵩᵪ',
);

const SYMBOLS = new Map(
  `alpha α beta β gamma γ delta δ epsilon ε varepsilon ε zeta ζ eta η theta θ iota ι kappa κ
  lambda λ mu μ nu ν xi ξ pi π rho ρ sigma σ tau τ upsilon υ phi φ varphi φ chi χ psi ψ omega ω
  Gamma Γ Delta Δ Theta Θ Lambda Λ Xi Ξ Pi Π Sigma Σ Phi Φ Psi Ψ Omega Ω
  times × cdot · div ÷ pm ± mp ∓ ast ∗ circ ° sqrt √ sum ∑ prod ∏ int ∫ partial ∂ nabla ∇ infty ∞
  le ≤ leq ≤ ge ≥ geq ≥ ne ≠ neq ≠ approx ≈ equiv ≡ sim ∼ propto ∝ ll ≪ gg ≫
  in ∈ notin ∉ subset ⊂ subseteq ⊆ supset ⊃ supseteq ⊇ cup ∪ cap ∩ emptyset ∅ setminus ∖
  forall ∀ exists ∃ neg ¬ land ∧ wedge ∧ lor ∨ vee ∨ angle ∠ perp ⊥ parallel ∥ therefore ∴
  to → rightarrow → leftarrow ← leftrightarrow ↔ Rightarrow ⇒ Leftarrow ⇐ Leftrightarrow ⇔
  implies ⇒ iff ⇔ mapsto ↦ ldots … dots … cdots ⋯ degree ° prime ′ hbar ℏ ell ℓ`
    .split(/\s+/)
    .flatMap((name, at, all) => (at % 2 === 0 ? [[name, all[at + 1] ?? name] as const] : [])),
);
