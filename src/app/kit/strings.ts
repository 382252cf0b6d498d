/*
 * Builds the string tables for the kit's dialogs and backstage button, both under one namespace,
 * from texts that the kit and the library define elsewhere.
 */
import { StringTable } from '../../pyxclientfx/core/facade/StringTable';
import { OPEN_BACKSTAGE_TEXTS } from '../../yarrowui/buttons/strings';
import { sharedTexts } from './sharedTexts';

export const APP_STRINGS_NAMESPACE = 'Tessivane';

/** The button labels of the kit's own dialogs. */
export const dialogStrings = new StringTable(APP_STRINGS_NAMESPACE, sharedTexts('Text_Cancel', 'Text_Done'));

export const backstageButtonStrings = new StringTable(APP_STRINGS_NAMESPACE, OPEN_BACKSTAGE_TEXTS);
