/*
 * Describes what the code for settings needs from the host: all that the cache and the display
 * need, and four members more.
 */
import type { Dialogs } from '../../platform/dialogs';
import type { CacheHost } from '../cache/CacheHost';
import type { DisplayHost } from '../display/DisplayHost';
import type { Presentation } from '../presentation/Presentation';
import type { ElementProperties } from '../properties/ElementProperties';

/** The parts of the host that the settings affect. */
export type SettingsHost = CacheHost &
  DisplayHost & {
    readonly dialogs: Dialogs;
    readonly presentation: Presentation;
    readonly properties: ElementProperties;
    /**
     * Readonly only to those who use this type. The host can still change it, so read it when it
     * is needed and keep no copy.
     */
    readonly isStructuralEdition: boolean;
  };
