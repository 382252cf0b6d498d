/*
 * Holds the English wording of the news feed and hands it to hostTexts under the namespace
 * Host.News. The list in news.ts reads the result by key when its module loads, so a key renamed
 * here has to change there too.
 */
import { hostTexts } from '../language/texts';

/**
 * The texts that news.ts uses as paragraphs are HTML, so a literal "<" or "&" in them must be
 * escaped.
 */
export const newsTexts = hostTexts('Host.News', {
  ownModelsTitle: 'Open your own models',
  ownModelsSummary: 'IFC files open straight from your disk.',
  ownModelsSignIn:
    'Sign in with one of the local accounts, then choose <b>Browse</b> and <b>Computer</b> on the Open page.',
  ownModelsFormats:
    'The app reads IFC 2x3 and IFC 4. It converts the file once and keeps it in your browser; nothing is uploaded.',
  walkingTitle: 'Walk through a model',
  walkingSummary: 'See the plant at eye height.',
  walkingSteering: 'Choose <b>Walk</b> among the tools. Move with the joysticks, and drag to look around.',
  walkingInstruments: 'The compass shows your heading and the gauge your elevation. Walls do not stop you.',
  unitsTitle: 'Choose your units',
  unitsSummary: 'Metric or imperial, whatever the model uses.',
  unitsSetting:
    'Open <b>Settings</b> from the menu. The unit that you choose applies to properties, searches, measurements, sections and the clearances of clash jobs.',
  unitsPage: 'The same page sets the background colour, and limits how many elements are drawn on a slow device.',
});
