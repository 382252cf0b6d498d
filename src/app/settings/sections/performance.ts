/*
 * Adds settings that consist of a switch and a slider, where the slider works only while the
 * switch is on. Both sections share addOverride and differ in their message and in how they
 * convert a slider position from 0 to 100 into the host's value and back. Each section sends an
 * empty message to read the current values. Switching and releasing the slider then send one
 * member each, which leaves the other one alone in the host.
 */
import { SliderControl } from '../../../pyxclientfx/controls/native/SliderControl';
import { sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { IconView } from '../../../pyxclientfx/images/IconView';
import { ResourcePath } from '../../../pyxclientfx/images/paths/ResourcePath';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setAccessibleName } from '../../../pyxclientfx/views/helpers/setAccessibleName';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { DeviceIsPhone } from '../../../yarrowui/helpers/device';
import type { SettingsColumn } from '../../kit/settings/SettingsColumn';
import { LayoutScheme } from '../../kit/theme/LayoutScheme';
import { SettingsUi } from '../strings';

const PANE_WIDTH = 348;
const SLIDER_HEIGHT = 30;
const ICON_SIZE = 24;
const BLACK = 0x000000ff;
const MAX_POSITION = 100;
const MIDDLE = MAX_POSITION / 2;
/**
 * The slider is linear in frames per second, not in milliseconds: the left end is the lowest rate,
 * and the range is what the right end adds to it.
 */
const FRAMES_PER_SECOND = { lowest: 5, range: 15 };

/** A setting that the host chooses by itself unless the user overrides it. */
interface Override {
  label: string;
  icons: [min: string, max: string];
  onSwitched(isOn: boolean): void;
  onReleased(position: number): void;
}

export function addMemoryUsageSection(column: SettingsColumn): void {
  const message = 'AppSettings.Message.MaxElementFactor';
  const show = addOverride(column, {
    label: SettingsUi.Texts.LABEL_MemoryUsage,
    icons: ['memory_usage_min.png', 'memory_usage_max.png'],
    onSwitched: (isOn) => sendWithoutReply(message, { OverrideMaxElementFactor: isOn }),
    // Spreads 0 to 100 over -100 to 100, so position 75 sends 50. The reply is converted the other
    // way: 50 + 50 / 2 is 75 again.
    onReleased: (position) => sendWithoutReply(message, { MaxElementFactor: (position - MIDDLE) * 2 }),
  });
  // If the host refuses, the switch stays off and the slider in the middle. The empty handler
  // keeps that from counting as an error.
  column.Page.Lifetime.Send(message, {}).Then(
    (reply) => show(Boolean(reply?.OverrideMaxElementFactor), MIDDLE + (reply?.MaxElementFactor ?? 0) / 2),
    () => {},
  );
}

/** For hosts that can limit their frame rate. The general page does not include it. */
export function addFrameRateSection(column: SettingsColumn): void {
  const message = 'AppSettings.Message.DynamicStopInterval';
  const { lowest, range } = FRAMES_PER_SECOND;
  // Position 0 gives 5 frames per second, or 200 ms; 50 gives 12.5, or 80 ms; 100 gives 20, or 50
  // ms.
  const intervalAt = (position: number) => 1000 / (lowest + (range * position) / MAX_POSITION);
  // The inverse of intervalAt: 200 ms is 5 frames per second and so position 0. An absent interval
  // or 0 gives the middle, which also avoids a division by zero.
  const positionOf = (interval?: number) => (interval ? (MAX_POSITION * (1000 / interval - lowest)) / range : MIDDLE);
  const show = addOverride(column, {
    label: SettingsUi.Texts.LABEL_FrameRate,
    icons: ['frame_rate_min.png', 'frame_rate_max.png'],
    onSwitched: (isOn) => sendWithoutReply(message, { OverrideDynamicStopInterval: isOn }),
    onReleased: (position) => sendWithoutReply(message, { DynamicStopInterval: intervalAt(position) }),
  });
  column.Page.Lifetime.Send(message, {}).Then(
    (reply) => show(Boolean(reply?.OverrideDynamicStopInterval), positionOf(reply?.DynamicStopInterval)),
    () => {},
  );
}

/** Adds a switch and the slider that it enables. Returns the function that shows the host's values in them. */
function addOverride(column: SettingsColumn, override: Override): (isOn: boolean, position: number) => void {
  // The callback uses enable, which is defined further down, so it must not run before addOverride
  // has finished.
  const toggle = column.AddSwitch(override.label, (isOn) => {
    enable(isOn);
    override.onSwitched(isOn);
  });
  const slider = createSlider(override);
  const veil = column.AddVeil(SetUpSliderSizes(column, slider, override.icons));
  // The veil covers the pane, and the slider itself is disabled as well. Both must change
  // together.
  const enable = (isOn: boolean) => {
    setShown(veil, !isOn);
    slider.SetEnabled(isOn);
  };
  enable(false);
  return (isOn, position) => {
    // When the user has already used the switch, the host's reply is dropped whole, the slider's
    // position included.
    if (!toggle.ShowStored(isOn)) return;
    enable(isOn);
    slider.SetCurrentValue(position);
  };
}

function createSlider({ label, onReleased }: Override): SliderControl {
  const slider = new SliderControl();
  slider.SetHeight(SLIDER_HEIGHT);
  slider.SetMaxValue(MAX_POSITION);
  slider.SetCurrentValue(MIDDLE);
  setAccessibleName(slider, label);
  const report = () => {
    onReleased(slider.GetCurrentValue());
    return false;
  };
  // One of the two events is used, chosen by platform, so that a release reports once.
  if (uiContext().IsAndroidPlatform() || uiContext().IsUniversalWindowsPlatform()) slider.OnDragCompleted = report;
  else slider.OnPointerUp = report;
  return slider;
}

/** Adds a pane with the slider between two icons. */
function SetUpSliderSizes(column: SettingsColumn, slider: SliderControl, [min, max]: Override['icons']): ContainerView {
  const pane = column.AlignTop(new ContainerView());
  pane.AlignLeftToLeft(column.Page, LayoutScheme.largeMargin);
  pane.SetHeight(LayoutScheme.tableRowHeight);
  column.OnWidth((columnWidth) => {
    const width = DeviceIsPhone() ? columnWidth : Math.min(PANE_WIDTH, columnWidth);
    pane.SetWidth(width);
    // The icons take 24 on each side: a pane of 348 leaves 300 for the slider.
    slider.SetWidth(width - 2 * ICON_SIZE);
  });
  pane.FillH([createIcon(min), slider, createIcon(max)], 0, null, null, null);
  return pane;
}

function createIcon(name: string): IconView {
  const icon = new IconView();
  icon.SetPath(new ResourcePath(name));
  icon.SetIconColor(BLACK);
  icon.SetDimensions(ICON_SIZE, ICON_SIZE);
  return icon;
}
