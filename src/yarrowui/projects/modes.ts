import { projectStrings } from './strings';

/** The chooser's lists. The values are also the positions of the mode picker's choices. */
export const Modes = { Favorites: 0, Recents: 1, Search: 2 } as const;

export function modeTitles(): string[] {
  const texts = projectStrings.Texts;
  return [texts.LABEL_Favorites, texts.LABEL_Recent, texts.LABEL_Search];
}

/** What each mode shows in place of an empty list. */
export function modeEmptyTexts(): { title: string; description: string }[] {
  const texts = projectStrings.Texts;
  return [
    { title: texts.LABEL_NoFavoritedProjectsTitle, description: texts.LABEL_NoFavoritedProjectsDesc },
    { title: texts.LABEL_NoRecentProjectsTitle, description: '' },
    { title: texts.LABEL_NoSearchTitle, description: '' },
  ];
}
