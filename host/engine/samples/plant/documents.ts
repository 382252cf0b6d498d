/*
 * Turns the finished model into two embedded text files, an HTML table and an SVG drawing. Both
 * are written from one list of items, which is gathered from the builder's elements and their
 * boxes, so it holds just what has been added before the call. Tag and type are recovered from
 * each element's label.
 */
import { boxAround } from '../../model/geometry/boxes';
import type { ModelBuilder } from '../../model/ModelBuilder';
import type { Box, EmbeddedFile, Link } from '../../model/types';

/**
 * Serves as the file's name and as the link's target, so that the two cannot drift apart.
 */
const EQUIPMENT_LIST = 'Equipment list.html';
export const EQUIPMENT_LIST_LINK: Link = { kind: 'file', label: EQUIPMENT_LIST, target: EQUIPMENT_LIST };
/** Tanks, spheres and columns are round from above. */
const ROUND = /^(Storage|Distillation)/;

interface Item extends Box {
  tag: string;
  kind: string;
}

/** Embeds an equipment list and a plot plan, both made from the model's own equipment. */
export function addDocuments(builder: ModelBuilder): void {
  const equipment = builder.model('Equipment');
  // An element's index is also the index of its box. Elements of other models, and those without a
  // box, yield an empty array and so drop out.
  const items = builder.elements.flatMap(({ label, model }, index): Item[] => {
    const box = model === equipment ? boxAround(builder.geometry.boxes, [index]) : null;
    // Splits at the last space, as the type may contain spaces but the tag must not: "Storage Tank
    // T-101" gives "Storage Tank" and "T-101".
    const space = label.lastIndexOf(' ');
    return box ? [{ ...box, kind: label.slice(0, space), tag: label.slice(space + 1) }] : [];
  });
  builder.files.push(
    textFile(EQUIPMENT_LIST, 'text/html', equipmentList(builder.facts.name, items)),
    textFile('Plot plan.svg', 'image/svg+xml', plotPlan(builder.facts.name, items)),
  );
}

function textFile(name: string, mediaType: string, text: string): EmbeddedFile {
  return { name, description: name, mediaType, content: new TextEncoder().encode(text) };
}

function equipmentList(title: string, items: Item[]): string {
  const rows = items.map(({ tag, kind, min, max }) => {
    // The position is the middle of the box and the height its top: a box from 16 to 20 along X is
    // listed at 18.0. Rows and cells stay unclosed, which HTML permits.
    const cells = [tag, kind, ...[(min[0] + max[0]) / 2, (min[1] + max[1]) / 2, max[2]].map((m) => m.toFixed(1))];
    return `<tr>${cells.map((cell) => `<td>${cell}`).join('')}`;
  });
  return `<!doctype html><meta charset="utf-8"><title>Equipment list</title>
<style>
  body { margin: 1.5rem; font: 14px sans-serif; color: #1b2733 }
  table { width: 100%; border-collapse: collapse }
  th, td { padding: 0.4rem; border-bottom: 1px solid #d5dae0; text-align: left }
  td:first-child { white-space: nowrap }
  :is(th, td):nth-child(n + 3) { text-align: right }
</style>
<h1>${title}: equipment list</h1>
<table><tr><th>Tag<th>Type<th>East (m)<th>North (m)<th>Top (m)${rows.join('\n')}</table>`;
}

function plotPlan(title: string, items: Item[]): string {
  // Motors need their own test: their lowest point is at 0.6, so the height limit would let them
  // through.
  const atGrade = items.filter(({ min, kind }) => min[2] < 1 && kind !== 'Motor');
  const symbols = atGrade.map(({ tag, kind, min, max }) => {
    const [width, height] = [max[0] - min[0], max[1] - min[1]];
    // SVG counts y downwards, so north is negated: a box from y 10 to 20 starts at -20. SVG limits
    // a corner radius to half the side, so `width` is enough to make a square into a circle.
    return `<rect x="${min[0]}" y="${-max[1]}" width="${width}" height="${height}" rx="${ROUND.test(kind) ? width : 0}"/>
<text x="${min[0] + width / 2}" y="${-min[1] + 1}" font-size="0.7">${tag}</text>`;
  });
  // One unit of the drawing is one metre. The rack and the process structure are drawn at fixed
  // places and must be moved by hand if the model changes.
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="-36 -27 72 54" font-family="sans-serif" text-anchor="middle">
<style>rect { fill: #e8f0f7; stroke: #1b2733; stroke-width: 0.08 } .area { fill: #fff }</style>
<rect class="area" x="-34" y="-25" width="68" height="46"/>
<rect x="-30" y="-2.5" width="60" height="5"/><text y="0.4" font-size="1">Pipe rack PR-01</text>
<rect x="6" y="6" width="18" height="10"/><text x="15" y="11.4" font-size="1">Process structure ST-01</text>
${symbols.join('\n')}
<text y="24.5" font-size="1.6">${title}: plot plan</text></svg>`;
}
