/*
 * Holds the messages for an engine that did not start and a closed model.
 */
import { hostTexts } from '../../language/texts';

export const evaluationTexts = hostTexts('Host.Evaluation', {
  engineDidNotStart:
    'The engine for searches and rules could not be started. Check the connection, reload the page and try again.',
  modelWasClosed: 'The model was closed.',
});
