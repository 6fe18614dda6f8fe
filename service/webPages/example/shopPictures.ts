/** Two drawings for the page of a shop. */

export const DOOR_PICTURE = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 800 420" role="img">
  <rect width="800" height="420" fill="#f0d9bd"/>
  <rect y="350" width="800" height="70" fill="#b98a5e"/>
  <rect x="90" y="130" width="280" height="170" rx="8" fill="#fff6e6" stroke="#7a3b1d" stroke-width="12"/>
  <path d="M70 130h320l-24-60H94z" fill="#a4451f"/>
  <path d="M123 70h42l-10 60h-45zM207 70h42v60h-42zM291 70h42l13 60h-45z" fill="#fff6e6"/>
  <rect x="470" y="90" width="170" height="260" rx="10" fill="#7a3b1d"/>
  <rect x="500" y="120" width="110" height="120" rx="6" fill="#ffe9b8"/>
  <circle cx="620" cy="250" r="8" fill="#f0a273"/>
  <ellipse cx="180" cy="262" rx="44" ry="20" fill="#c9813f"/>
  <ellipse cx="280" cy="262" rx="44" ry="20" fill="#b06a2c"/>
</svg>
`;

export const SHELF_PICTURE = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 800 320" role="img">
  <rect width="800" height="320" fill="#f7e7d3"/>
  <g fill="#7a3b1d"><rect x="40" y="140" width="720" height="14"/><rect x="40" y="280" width="720" height="14"/></g>
  <g fill="#c9813f">
    <ellipse cx="150" cy="110" rx="80" ry="32"/><ellipse cx="380" cy="112" rx="60" ry="30"/>
    <rect x="520" y="74" width="190" height="66" rx="33"/><rect x="90" y="214" width="230" height="66" rx="33"/>
  </g>
  <g fill="#a4451f"><rect x="400" y="206" width="70" height="74" rx="10"/><rect x="500" y="206" width="70" height="74" rx="10"/></g>
  <g fill="#fff6e6"><rect x="400" y="226" width="70" height="26"/><rect x="500" y="226" width="70" height="26"/></g>
  <circle cx="670" cy="240" r="40" fill="#f0a273"/>
</svg>
`;
