/** Lets the paragraphs of a shape enter one by one; those of deeper levels come with the one above them. */
export function writeSteps(shape: number, levels: readonly number[]): string {
  let id = 2;
  const next = () => (id += 1);
  const clicks: number[][] = [];
  for (const [at, level] of levels.entries()) {
    const last = clicks.at(-1);
    if (last && level > 0) last.push(at);
    else clicks.push([at]);
  }
  const effect = (paragraph: number, node: string) => {
    const target = `<p:tgtEl><p:spTgt spid="${shape}"><p:txEl><p:pRg st="${paragraph}" end="${paragraph}"/></p:txEl></p:spTgt></p:tgtEl>`;
    return `<p:par><p:cTn id="${next()}" presetID="10" presetClass="entr" presetSubtype="0" fill="hold" grpId="0" nodeType="${node}"><p:stCondLst><p:cond delay="0"/></p:stCondLst><p:childTnLst><p:set><p:cBhvr><p:cTn id="${next()}" dur="1" fill="hold"><p:stCondLst><p:cond delay="0"/></p:stCondLst></p:cTn>${target}<p:attrNameLst><p:attrName>style.visibility</p:attrName></p:attrNameLst></p:cBhvr><p:to><p:strVal val="visible"/></p:to></p:set><p:animEffect transition="in" filter="fade"><p:cBhvr><p:cTn id="${next()}" dur="400"/>${target}</p:cBhvr></p:animEffect></p:childTnLst></p:cTn></p:par>`;
  };
  const steps = clicks.map((paragraphs) => {
    const [outer, inner] = [next(), next()];
    const effects = paragraphs.map((one, at) =>
      effect(one, at === 0 ? 'clickEffect' : 'withEffect'),
    );
    return `<p:par><p:cTn id="${outer}" fill="hold"><p:stCondLst><p:cond delay="indefinite"/></p:stCondLst><p:childTnLst><p:par><p:cTn id="${inner}" fill="hold"><p:stCondLst><p:cond delay="0"/></p:stCondLst><p:childTnLst>${effects.join('')}</p:childTnLst></p:cTn></p:par></p:childTnLst></p:cTn></p:par>`;
  });
  return timing(steps.join(''), `<p:bldP spid="${shape}" grpId="0" build="p"/>`);
}

/** What plays on a slide, click by click; `builds` tells programs which texts come in parts. */
export function timing(clicks: string, builds = ''): string {
  const turn = (name: 'prev' | 'next') =>
    `<p:${name}CondLst><p:cond evt="on${name === 'prev' ? 'Prev' : 'Next'}" delay="0"><p:tgtEl><p:sldTgt/></p:tgtEl></p:cond></p:${name}CondLst>`;
  return `<p:timing><p:tnLst><p:par><p:cTn id="1" dur="indefinite" restart="never" nodeType="tmRoot"><p:childTnLst><p:seq concurrent="1" nextAc="seek"><p:cTn id="2" dur="indefinite" nodeType="mainSeq"><p:childTnLst>${clicks}</p:childTnLst></p:cTn>${turn('prev')}${turn('next')}</p:seq></p:childTnLst></p:cTn></p:par></p:tnLst>${builds && `<p:bldLst>${builds}</p:bldLst>`}</p:timing>`;
}
