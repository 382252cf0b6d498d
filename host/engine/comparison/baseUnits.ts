/** Each unit in one of its kind. Areas and volumes are powers of the metre. */
const UNITS = new Map<string, [factor: number, base: string, power?: number]>(
  Object.entries({
    ft: [0.3048, 'm'],
    in: [0.0254, 'm'],
    yd: [0.9144, 'm'],
    litre: [0.001, 'm', 3],
    lb: [453.59237, 'g'],
    minute: [60, 's'],
    hour: [3600, 's'],
    day: [86_400, 's'],
    '°': [Math.PI / 180, 'rad'],
  }),
);
const METRIC = ['m', 'g', 's', 'A', 'V', 'W', 'J', 'N', 'Pa', 'Hz', 'rad', 'lm', 'lx', 'cd'];
const PREFIXES = new Map(
  Object.entries({
    T: 1e12,
    G: 1e9,
    M: 1e6,
    k: 1e3,
    h: 1e2,
    da: 10,
    d: 0.1,
    c: 0.01,
    m: 1e-3,
    µ: 1e-6,
    n: 1e-9,
    p: 1e-12,
  }),
);
const PREFIXED = new RegExp(`^(${[...PREFIXES.keys()].join('|')})?(${METRIC.join('|')})$`);
const FACTOR = /^(.*?)(⁻?[⁰¹²³⁴⁵⁶⁷⁸⁹]*)$/u;
const SUPERSCRIPTS = '⁰¹²³⁴⁵⁶⁷⁸⁹';

/** Returns the plain unit for a symbol such as "mm²" or "kg·m⁻³", and how many of it make one. */
export function toBaseUnit(symbol: string): { unit: string; factor: number } {
  const powers = new Map<string, number>();
  let factor = 1;
  for (const part of symbol.split('·')) {
    const [, name, superscript] = FACTOR.exec(part)!;
    const exponent = Number(
      Array.from(superscript, (digit) => (digit === '⁻' ? '-' : SUPERSCRIPTS.indexOf(digit))).join('') || 1,
    );
    const [size, base, power = 1] = UNITS.get(name) ?? withoutPrefix(name);
    factor *= size ** exponent;
    powers.set(base, (powers.get(base) ?? 0) + power * exponent);
  }
  return { unit: JSON.stringify([...powers].sort()), factor };
}

function withoutPrefix(name: string): [factor: number, base: string] {
  // The metre comes before the prefix of the same letter.
  const [, prefix, base] = (METRIC.includes(name) ? null : PREFIXED.exec(name)) ?? [];
  return prefix ? [PREFIXES.get(prefix)!, base] : [1, name];
}
