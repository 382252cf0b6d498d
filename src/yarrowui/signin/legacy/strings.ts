/*
 * Turns the sign-on texts into a string table and an object ready for publishing.
 */
import { StringTable } from '../../../pyxclientfx/core/facade/StringTable';
import { SIGN_ON_TEXTS } from '../strings';

export const signOnStrings = new StringTable('YarrowUi', SIGN_ON_TEXTS);

export const YarrowUiWeftlineSignOn = { names: Object.keys(SIGN_ON_TEXTS), l10n: signOnStrings.Texts };
