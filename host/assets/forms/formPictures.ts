/*
 * Builds a picture of a motor and its pump as SVG text when the module loads. The group sets fill,
 * stroke, font and centred text for what it holds, and the helpers override only what must differ.
 * The inspection form names the picture by its key, so the two must stay equal.
 */
import { formTexts } from './strings';

/**
 * Without `stroke="none"`, the group's outline would thicken the letters. `x` is the middle of the
 * text, because the group anchors it there.
 */
const label = (x: number, y: number, text: string, color = '#3c4650') =>
  `<text x="${x}" y="${y}" fill="${color}" stroke="none">${text}</text>`;

/** A numbered mark above a point of the machine. */
const measuringPoint = (number: number, x: number, y: number) =>
  `<path d="M${x} 30V${y}" stroke="#0072b8"/><circle cx="${x}" cy="18" r="11" fill="#0072b8" stroke="none"/>
   ${label(x, 23, String(number), '#fff')}`;

/** The pictures that form definitions name by `FileId`, as SVG documents. */
export const formPictures: Record<string, string> = {
  'measuring-points': `<svg xmlns="http://www.w3.org/2000/svg" width="360" height="150" viewBox="0 0 360 150">
    <g fill="#f3f5f7" stroke="#3c4650" stroke-width="2" font-family="sans-serif" font-size="13" text-anchor="middle">
      <path d="M20 130h320v12H20zM50 118h80v12H50zM272 112h36v18h-36zM150 82h60v10h-60zM168 72h18v30h-18z"/>
      <rect x="30" y="56" width="120" height="62" rx="10"/>
      <path d="M206 70h54v34h-54zM279 40h22v20h-22zM273 34h34v6h-34zM318 76h22v22h-22zM340 70h6v34h-6z"/>
      <circle cx="290" cy="87" r="34"/>
      ${label(90, 92, formTexts.motor)}${label(290, 92, formTexts.pump)}
      ${measuringPoint(1, 46, 56)}${measuringPoint(2, 134, 56)}${measuringPoint(3, 216, 70)}${measuringPoint(4, 246, 70)}
    </g>
  </svg>`,
};
