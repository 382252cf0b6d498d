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

const MAX_PROMPT_WIDTH = 360;

/** Fields have fixed widths, so the host fits them to the screen when a status bar opens and when the width changes. */
export function serveStatusBars(ui: ConfiguredUi): void {
  const { clock, screen, screenWidthChanged } = ui.host;
  const bars = new Map<string, StatusBarConfiguration>();
  /** The arrangement that each bar has, as JSON, by configuration id: stages that list the same id share one bar. */
  const arrangements = new Map<string, string>();

  const refit = () => {
    for (const [uniqueId, configuration] of bars) {
      const content = arrangeFields(configuration, screen.width);
      if (!ui.isControlOpen(uniqueId) || arrangements.get(configuration.id) === JSON.stringify(content)) continue;
      arrangements.set(configuration.id, JSON.stringify(content));
      ui.notify(uniqueId, 'refreshItemLayout', content);
    }
  };

  screenWidthChanged.subscribe(refit);
  ui.onControlOpening('StatusBar', ({ uniqueId, options }) => {
    if (!('wide' in options)) return options;
    const configuration = options as StatusBarConfiguration;
    bars.set(uniqueId, configuration);
    // A bar that an earlier stage left keeps its fields, whatever the options say.
    clock.schedule(0, refit);
    return { ...options, ...arrangeFields(configuration, screen.width) };
  });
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
