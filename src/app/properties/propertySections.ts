import { findLink } from './findLink';
import type { PropertyInfo } from './messages';

/** `DisplayLabel` is the full label if the element has several properties with the same short one. */
export interface Property extends PropertyInfo {
  ShortLabel: string;
  /** The short label and the section's label in brackets. */
  FullLabel: string;
  isLink: boolean;
}

export interface Sections {
  sections: Property[][];
  labels: string[];
}

interface Filter {
  hidden: readonly string[];
  favorites: readonly string[];
  favoritesLabel: string;
  hidesEmpty: boolean;
}

/** Returns labelled copies, because other handlers of the host's message read the same records. */
export function labelProperties(sections: readonly PropertyInfo[][], labels: readonly string[]): Property[][] {
  const counts = new Map<string, number>();
  for (const { DisplayLabel } of sections.flat()) counts.set(DisplayLabel, (counts.get(DisplayLabel) ?? 0) + 1);
  return sections.map((section, index) =>
    section.map((info) => {
      const ShortLabel = info.DisplayLabel;
      const FullLabel = `${ShortLabel} [${labels[index]}]`;
      const DisplayLabel = counts.get(ShortLabel) === 1 ? ShortLabel : FullLabel;
      const value = String(info.value ?? '');
      return { ...info, value, ShortLabel, FullLabel, DisplayLabel, isLink: findLink(value) !== null };
    }),
  );
}

/** Puts the favourites first, even hidden and empty ones, and drops the sections in which nothing is left. */
export function filterSections({ sections, labels }: Sections, filter: Filter): Sections {
  const hidden = new Set(filter.hidden);
  const isShown = ({ DisplayLabel, value }: Property) =>
    !hidden.has(DisplayLabel) && !(filter.hidesEmpty && value === '');
  const all = [favoritesOf(sections, filter.favorites), ...sections.map((section) => section.filter(isShown))];
  return {
    sections: all.filter((section) => section.length > 0),
    labels: [filter.favoritesLabel, ...labels].filter((_, index) => all[index]?.length > 0),
  };
}

function favoritesOf(sections: Property[][], favorites: readonly string[]): Property[] {
  const byLabel = new Map(sections.flat().map((property) => [property.DisplayLabel, property]));
  return [...new Set(favorites)].flatMap((label) => {
    const property = byLabel.get(label);
    return property ? [{ ...property, ShortLabel: label }] : [];
  });
}
