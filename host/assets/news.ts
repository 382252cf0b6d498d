import { newsTexts } from './newsStrings';

export interface NewsArticle {
  /** The last part of its address. */
  id: string;
  title: string;
  summary: string;
  /** HTML. */
  paragraphs: string[];
}

/** The articles of the app's own news feed, the oldest first. */
export const news: NewsArticle[] = [
  {
    id: 'own-models',
    title: newsTexts.ownModelsTitle,
    summary: newsTexts.ownModelsSummary,
    paragraphs: [newsTexts.ownModelsSignIn, newsTexts.ownModelsFormats],
  },
  {
    id: 'walking',
    title: newsTexts.walkingTitle,
    summary: newsTexts.walkingSummary,
    paragraphs: [newsTexts.walkingSteering, newsTexts.walkingInstruments],
  },
  {
    id: 'settings',
    title: newsTexts.unitsTitle,
    summary: newsTexts.unitsSummary,
    paragraphs: [newsTexts.unitsSetting, newsTexts.unitsPage],
  },
];
