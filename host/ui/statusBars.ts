import type { StatusBarContent, StatusFieldItem } from '../../src/pyxclientfx/statusbar/messages';
import { TOOL_PROMPT_FIELD } from '../engine/status/Status';
import type { ConfiguredUi } from './ConfiguredUi';
import type { WidgetConfiguration } from './configuration';

/** How the fields are set up on one class of screens. */
interface Arrangement {
  /** The width of everything in the bar but the text of the prompt, which gets the rest. */
  fieldsWidth: number;
  /** The load parameters, by field. */
  params: Record<string, object>;
}

export interface StatusBarConfiguration extends WidgetConfiguration {
  /** The tool prompt's id, and the registered names of the other fields, from left to right. */
  fields: string[];
  wide: Arrangement & { minScreenWidth: number };
  narrow: Arrangement;
}

const PHONE_IDIOM = 1;
const MAX_PROMPT_WIDTH = 360;

/** Fields have fixed widths, so the host fits them to the screen when a status bar opens. */
export function serveStatusBars(ui: ConfiguredUi): void {
  ui.onControlOpening('StatusBar', ({ options }) => {
    if (!('wide' in options)) return options;
    const configuration = options as StatusBarConfiguration;
    return { ...options, ...arrangeFields(configuration, roomFor(configuration, ui.host.screen)) };
  });
}

/** A device may be turned upright at any time. A flat desktop window keeps the wide arrangement all the same. */
function roomFor({ wide }: StatusBarConfiguration, { width, height, idiom }: ConfiguredUi['host']['screen']): number {
  return Math.min(width, idiom === PHONE_IDIOM ? height : Math.max(height, wide.minScreenWidth));
}

function arrangeFields({ fields, wide, narrow }: StatusBarConfiguration, room: number): StatusBarContent {
  const { fieldsWidth, params } = room >= wide.minScreenWidth ? wide : narrow;
  const minDockedTextWidth = Math.max(0, Math.min(room - fieldsWidth, MAX_PROMPT_WIDTH));
  const describe = (id: string): StatusFieldItem =>
    id === TOOL_PROMPT_FIELD
      ? { StatusFieldId: id, StatusFieldName: 'TextStatusField', StatusFieldParams: { minDockedTextWidth } }
      : { StatusFieldId: id, StatusFieldName: id, StatusFieldParams: params[id] ?? {} };
  return { fields, items: Object.fromEntries(fields.map((id) => [id, describe(id)])) };
}
