/*
 * Shows a text in one piece if the view has no runs, and otherwise as a row of spans, each with
 * one uniform formatting. A span that belongs to a link carries the address in data-uri. The view
 * gets a linkAt function when its element is created, which looks up the span at a point and reads
 * that address back.
 */
import { PortableUiTextView, type TextRun } from '../../../views/text/PortableUiTextView';
import { argb } from '../../boxStyle';
import { fillText, fontOf, LINE_BREAKS } from '../../textStyle';
import { painter } from '../painter';

const LINK_COLOR = '#0072b8';
const LIGHT = 1;
const PLACES = { top: 'start', center: 'center', bottom: 'end' };

/** What labels and edit fields have in common: font, colour, alignment and padding. */
export function letterStyle(view: PortableUiTextView): string {
  const { left, top, right, bottom } = view.padding;
  const weight = view.weight === LIGHT ? 'font-weight:300;' : '';
  return (
    `font:${fontOf(view.style)};${weight}color:${argb(view.color)};text-align:${view.horizontalAlignment};` +
    `padding:${top}px ${right}px ${bottom}px ${left}px;`
  );
}

export default painter(PortableUiTextView, {
  create(view) {
    const content = document.createElement('div');
    const text = document.createElement('div');
    text.style.width = '100%';
    content.append(text);
    // The view asks with coordinates relative to itself, but the browser looks up elements by
    // their position in the window.
    view.linkAt = (x, y) => findLink(text, view.windowPosition.x + x, view.windowPosition.y + y);
    return content;
  },
  paint(view, content) {
    const lines = view.isSingleLine ? 'white-space:pre;' : LINE_BREAKS;
    const selection = view.isSelectable ? 'user-select:text;' : '';
    // This replaces the whole inline style. A painter that builds on this one, such as the
    // button's, has to set its own styles afterwards.
    content.style.cssText =
      `display:flex;align-items:${PLACES[view.verticalAlignment]};overflow:hidden;` +
      `${letterStyle(view)}${lines}${selection}`;
    const text = content.firstElementChild!;
    if (view.runs.length === 0) fillText(text, view.fittingText);
    else text.replaceChildren(...formattedParts(view));
  },
});

/** Splits the text wherever a run begins or ends, and styles each part with all runs that cover it. */
function formattedParts(view: PortableUiTextView): HTMLElement[] {
  const text = view.shownText;
  // With 10 characters and runs from 2 to 5 and from 4 to 8, the cuts are 0, 2, 4, 5, 8 and 10.
  // That makes five parts, and the one from 4 to 5 gets both runs. The set drops positions that
  // occur twice, which would give empty parts.
  const cuts = new Set([0, text.length, ...view.runs.flatMap(({ startpos, endpos }) => [startpos, endpos])]);
  const positions = [...cuts].filter((position) => position <= text.length).sort((a, b) => a - b);
  return positions.slice(1).map((end, i) => {
    const start = positions[i];
    const part = document.createElement('span');
    fillText(part, text.slice(start, end));
    // No part crosses the edge of a run, so a run covers a part completely or not at all. A run
    // that reaches beyond the text still covers the last part.
    for (const run of view.runs) if (run.startpos <= start && run.endpos >= end) applyRun(view, run, part);
    return part;
  });
}

/**
 * Transforms are applied in order and later ones overwrite earlier ones, so a colour that follows
 * a hyperlink replaces the link colour.
 */
function applyRun(view: PortableUiTextView, run: TextRun, span: HTMLElement): void {
  const { style, dataset } = span;
  for (const { type, value, uri } of run.transforms) {
    if (type === 'bold') style.fontWeight = 'bold';
    if (type === 'italic') style.fontStyle = 'italic';
    if (type === 'color') style.color = toCssColor(value);
    if (type === 'bgcolor') style.background = toCssColor(value);
    if (type !== 'hyperlink') continue;
    dataset.uri = uri;
    span.role = 'link';
    style.cursor = 'pointer';
    style.color = view.linkColor === null ? LINK_COLOR : argb(view.linkColor);
    if (run === view.markedRun) style.outline = '2px solid';
    if (view.areLinksUnderlined) style.textDecoration = 'underline';
  }
}

/** Keeps "#RRGGBB" unchanged, and moves the alpha of "#AARRGGBB" to the end. */
function toCssColor(value = ''): string {
  // "#80FF0000" has 9 characters and becomes "#FF000080", because CSS expects the alpha last.
  return value.length === 9 ? `#${value.slice(3)}${value.slice(1, 3)}` : value;
}

function findLink(text: Element, x: number, y: number): string | null {
  // The lookup returns all elements at the point, not just the topmost, so a link is found even
  // under another element.
  const part = document.elementsFromPoint(x, y).find((element) => text.contains(element) && element !== text);
  return part?.closest<HTMLElement>('[data-uri]')?.dataset.uri ?? null;
}
