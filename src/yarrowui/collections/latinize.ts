/** Letters whose mark is a stroke, which Unicode does not decompose. */
const STROKED = new Map(
  Object.entries({ ø: 'o', Ø: 'O', ł: 'l', Ł: 'L', đ: 'd', Đ: 'D', ħ: 'h', Ħ: 'H', ŧ: 't', Ŧ: 'T' }),
);

/** Replaces each Latin letter that has a diacritical mark with its base letter. Other scripts keep their marks. */
export function latinize(text: string): string {
  return text.replace(/\p{Script=Latin}\p{Mark}*/gu, (letter) => {
    const [base] = letter.normalize('NFD');
    return STROKED.get(base) ?? base;
  });
}
