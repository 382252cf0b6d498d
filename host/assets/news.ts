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
    title: 'Open your own models',
    summary: 'IFC files open straight from your disk.',
    paragraphs: [
      'Sign in with one of the local accounts, then choose <b>Browse</b> and <b>Computer</b> on the Open page.',
      'The app reads IFC 2x3 and IFC 4. It converts the file once and keeps it in your browser; nothing is uploaded.',
    ],
  },
  {
    id: 'walking',
    title: 'Walk through a model',
    summary: 'See the plant at eye height.',
    paragraphs: [
      'Choose <b>Walk</b> among the tools. Move with the joysticks, and drag to look around.',
      'The compass shows your heading and the gauge your elevation. Walls do not stop you.',
    ],
  },
  {
    id: 'settings',
    title: 'Choose your units',
    summary: 'Metric or imperial, whatever the model uses.',
    paragraphs: [
      'Open <b>Settings</b> from the menu. The unit that you choose applies to properties, searches, measurements, sections and the clearances of clash jobs.',
      'The same page sets the background colour, and limits how many elements are drawn on a slow device.',
    ],
  },
];
