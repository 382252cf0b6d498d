/** One slide of the quick-start guide. */
export interface Slide {
  /** The key of the title. */
  title: string;
  /** The key of the text, which is an HTML fragment. */
  body: string;
  /** The name of a picture that ships with the app. */
  image: string;
}

export type SlideTexts = Record<string, string | undefined>;

export const SLIDE_NAMESPACE = 'Tessivane_QSG';

export const APP_SLIDES: Slide[] = [1, 2, 3, 4, 5].map((page) => ({
  title: `Page${page}_Title`,
  body: `Page${page}_Body`,
  image: `slide_${page}.png`,
}));

/** Returns the keys of the texts of the slides. */
export function textKeysOf(slides: readonly Slide[]): string[] {
  return slides.flatMap(({ title, body }) => [title, body]).filter(Boolean);
}

/** Wraps the text of a slide for a web view. */
export function slideHtml(bodyStyle: string, text: string): string {
  return `<html><head><meta charset="UTF-8"></head><body style="overflow: auto; ${bodyStyle}">${text}</body></html>`;
}
